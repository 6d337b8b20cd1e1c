namespace TobHelper;

/// <summary>Whether the player is really online, and not only connected to something.</summary>
public static class NetworkConnectivity
{
    private static readonly string[] CHECK_URLS =
    [
        "https://connectivitycheck.gstatic.com/generate_204",
        "https://www.cloudflare.com/cdn-cgi/trace",
        "https://www.apple.com/library/test/success.html",
    ];

    public static async Task<bool> Check(CancellationToken cancellationToken = default)
    {
        foreach (var address in CHECK_URLS)
        {
            try
            {
                using var answer = await WebUtilities.Client.GetAsync(address, cancellationToken);
                answer.EnsureSuccessStatusCode();
                return true;
            }
            catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException)
            {
                TobLogger.Exception(exception, $"{address} doesn't answer");
            }
        }

        return false;
    }
}
