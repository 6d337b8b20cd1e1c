using System.Net.Http;
using System.Text;
using PelicoGames.PelicoNest;

namespace Sproutmere;

/// <summary>
/// Tells the team's chat something. The address of each channel is a secret and stands in "Manifest.team.json"; without one, nothing is
/// sent.
/// </summary>
public sealed class Slack(PelicoNestManifestConfiguration manifest) : ICheats
{
    public (string Icon, string Name) Title => ("icons/chat", "Team chat");

    public Task<string> SendMessageToGameLogs(string message = "Hello") => SendMessage("logs", message);

    public Task<string> SendMessageToGameDebug(string message = "Hello") => SendMessage("debug", message);

    private async Task<string> SendMessage(string channel, string message)
    {
        if (!manifest.TryGetString(out var address, "teamChat", channel))
            return $"Manifest.team.json has no address teamChat.{channel}.";

        using var client = new HttpClient();
        using var content = new StringContent(Json.Write(new { text = message }), Encoding.UTF8, "application/json");
        try
        {
            using var response = await client.PostAsync(new Uri(address), content);
            return response.IsSuccessStatusCode ? "Sent." : $"The chat refuses it: {response.StatusCode}.";
        }
        catch (Exception exception) when (exception is HttpRequestException or TaskCanceledException or UriFormatException)
        {
            return "The chat can't be reached."; // the message of the fault would contain the address
        }
    }
}
