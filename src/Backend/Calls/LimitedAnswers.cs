namespace PelicoGames.Social.Core;

/// <summary>Takes answers only whole, and refuses those that don't end: a player and his account need a few thousand bytes.</summary>
internal sealed class LimitedAnswers(HttpMessageHandler server) : DelegatingHandler(server)
{
    private const int LargestAnswer = 4_000_000; // bytes

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        var response = await base.SendAsync(request, cancellation);
        try
        {
            await response.Content.LoadIntoBufferAsync(LargestAnswer, cancellation);
            return response;
        }
        catch
        {
            response.Dispose();
            throw;
        }
    }
}
