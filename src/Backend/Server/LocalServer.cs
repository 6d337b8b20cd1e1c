using System.Buffers.Binary;
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using Grpc.Core;
using Sproutmere.Engine;
using V1;

namespace PelicoGames.Social.Core.Server;

/// <summary>
/// Answers the client's requests within the program, in the bytes that a server would send. So there is always a backend, and the client
/// doesn't know whether it is near or far.
/// </summary>
public sealed class LocalServer : HttpMessageHandler
{
    private const int FrameHeader = 5; // a mark, then the length
    private const byte TrailersMark = 0x80;

    private readonly Calls _calls = new();

    public LocalServer(SocialCoreOptions options, SocialHost host)
    {
        EdgeService.BindService(_calls, new EdgeServer(host.Time));
        PlayerService.BindService(_calls, new PlayerServer(new(FolderOf(options.Realm, host.CloudFolder)), options, host.Platform.Redeem, host.Time));
    }

    private static string FolderOf(string realm, string cloud) =>
        realm == SocialCoreConstants.LiveRealm ? cloud : Path.Combine(cloud, $"realm-{SafeFile.NameFor(realm)}");

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        var context = new LocalCall(request, cancellation);
        var body = new MemoryStream();
        var status = Status.DefaultSuccess;
        try
        {
            var message = await request.Content!.ReadAsByteArrayAsync(cancellation);
            var answer = await _calls.Answer(request.RequestUri!.AbsolutePath, message[FrameHeader..], context);
            WriteFrame(body, 0, answer);
        }
        catch (RpcException exception)
        {
            status = exception.Status;
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            status = new(StatusCode.Internal, exception.Message);
        }

        WriteFrame(body, TrailersMark, Encoding.ASCII.GetBytes(TextOf(status, context.ResponseTrailers)));
        var content = new ByteArrayContent(body.ToArray());
        content.Headers.ContentType = new MediaTypeHeaderValue("application/grpc-web");
        return new(HttpStatusCode.OK) { Content = content, RequestMessage = request, Version = request.Version };
    }

    private static void WriteFrame(MemoryStream body, byte mark, byte[] content)
    {
        Span<byte> header = stackalloc byte[FrameHeader];
        header[0] = mark;
        BinaryPrimitives.WriteInt32BigEndian(header[1..], content.Length);
        body.Write(header);
        body.Write(content);
    }

    private static string TextOf(Status status, Metadata trailers)
    {
        var text = new StringBuilder($"grpc-status: {(int)status.StatusCode}\r\ngrpc-message: {Uri.EscapeDataString(status.Detail)}\r\n");
        foreach (var trailer in trailers)
            text.Append($"{trailer.Key}: {(trailer.IsBinary ? Convert.ToBase64String(trailer.ValueBytes) : trailer.Value)}\r\n");
        return $"{text}";
    }

    /// <summary>The methods of the services by their paths.</summary>
    private sealed class Calls : ServiceBinderBase
    {
        private readonly Dictionary<string, Func<byte[], ServerCallContext, Task<byte[]>>> _methods = [];

        public Task<byte[]> Answer(string path, byte[] request, ServerCallContext context) => _methods[path](request, context);

        public override void AddMethod<TRequest, TResponse>(
            Method<TRequest, TResponse> method, UnaryServerMethod<TRequest, TResponse>? handler) =>
            _methods[method.FullName] = async (bytes, context) =>
            {
                var request = Activator.CreateInstance<TRequest>();
                ((IMessage)request).MergeFrom(bytes);
                return ((IMessage)await handler!(request, context)).ToByteArray();
            };
    }

    private sealed class LocalCall(HttpRequestMessage request, CancellationToken cancellation) : ServerCallContext
    {
        protected override string MethodCore => request.RequestUri!.AbsolutePath;
        protected override string HostCore => request.RequestUri!.Host;
        protected override string PeerCore => "";
        protected override DateTime DeadlineCore => DateTime.MaxValue; // the client gives up by itself
        protected override Metadata RequestHeadersCore { get; } = HeadersOf(request);
        protected override CancellationToken CancellationTokenCore => cancellation;
        protected override Metadata ResponseTrailersCore { get; } = [];
        protected override Status StatusCore { get; set; }
        protected override WriteOptions? WriteOptionsCore { get; set; }
        protected override AuthContext AuthContextCore => null!; // our services know players by their tokens

        protected override Task WriteResponseHeadersAsyncCore(Metadata responseHeaders) => Task.CompletedTask;

        protected override ContextPropagationToken CreatePropagationTokenCore(ContextPropagationOptions? options) =>
            throw new NotSupportedException();

        private static Metadata HeadersOf(HttpRequestMessage request)
        {
            var headers = new Metadata();
            foreach (var (name, values) in request.Headers.NonValidated)
            {
                if (!name.EndsWith(Metadata.BinaryHeaderSuffix))
                    headers.Add(name, $"{values}");
            }

            return headers;
        }
    }
}
