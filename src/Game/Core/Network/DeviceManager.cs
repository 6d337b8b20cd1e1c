using System.Net.NetworkInformation;

namespace TobHelper;

/// <summary>What the computer knows about its connection.</summary>
public static class DeviceManager
{
    private const string CheckUrl = "https://www.google.com/";

    /// <summary>Whether there is a network at all. Nothing is contacted.</summary>
    public static bool HasInternet() => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>Whether a page that is always there answers.</summary>
    public static async Task<bool> Ping()
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Head, CheckUrl);
            using var answer = await WebUtilities.Client.SendAsync(request);
            return answer.IsSuccessStatusCode;
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException)
        {
            return false;
        }
    }
}
