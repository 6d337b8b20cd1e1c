using System.Net;
using Grpc.Net.Client;
using Grpc.Net.Client.Web;
using V1;

namespace PelicoGames.Social.Core;

/// <summary>The connection to the backend: gRPC-Web, which also passes where only web pages do.</summary>
public sealed class EdgeClient
{
    private const int PingSeconds = 10;

    /// <param name="server">Answers in place of the network.</param>
    public EdgeClient(string endPoint, HttpMessageHandler? server = null) => Channel = GrpcChannel.ForAddress(endPoint, new()
    {
        // A redirection could lead credentials to a stranger.
        HttpHandler = new GrpcWebHandler(GrpcWebMode.GrpcWeb, server ?? new LimitedAnswers(new SocketsHttpHandler { AllowAutoRedirect = false })),

        // Servers without encryption speak nothing newer unless told to.
        HttpVersion = HttpVersion.Version11,
    });

    public GrpcChannel Channel { get; }

    /// <summary>Online is whoever gets an answer within ten seconds.</summary>
    public async Task<ConnectionStatus> Ping(CancellationToken cancellation)
    {
        try
        {
            await new EdgeService.EdgeServiceClient(Channel).PingAsync(new(), null, EdgeUtils.GetRequestTimeout(PingSeconds), cancellation);
            return ConnectionStatus.Online;
        }
        catch
        {
            return ConnectionStatus.Offline;
        }
    }
}
