/** Who the log records speak of, under the names that the message hub knows. */
export const GetCardholder = async (): Promise<Record<string, string>> => ({})
