namespace TobHelper;

public static class WebUtilities
{
    internal static HttpClient Client { get; } = new() { Timeout = TimeSpan.FromSeconds(5) };

    /// <summary>Fails with the reason when there is no such page, and leaves the file as it was.</summary>
    public static async Task DownloadFromUrl(string url, string file) =>
        await File.WriteAllTextAsync(file, await Client.GetStringAsync(url));
}
