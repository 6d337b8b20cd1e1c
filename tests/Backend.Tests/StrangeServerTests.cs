using System.Net;
using System.Net.Sockets;
using System.Text;
using Grpc.Core;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Pelico.Sdk.Accounts;
using PelicoGames.Social.Core.Server;
using V1;

namespace Pelico.Tests;

public sealed class StrangeServerTests
{
    private const long FarAway = 2_000_000_000; // seconds since 1970

    public static TheoryData<string, Func<ServerCallContext, AuthenticationResponse>, bool> Answers => new()
    {
        { "no answer at all", _ => new(), false },
        { "no session", _ => new() { Success = new() { PlayerId = "1" } }, false },
        { "no token", context => SignIn(context, "nonsense"), false },
        { "no JSON", context => SignIn(context, "a.b.c"), false },
        { "a session for nobody", context => SignIn(context, Token("""{"exp":2000000000}""")), false },
        { "a session longer than time", context => SignIn(context, Token("""{"exp":99999999999,"playerId":"1"}""")), false },
        { "a session that has no end", context => SignIn(context, Token("""{"playerId":"1"}""")), false },
        { "an account from before all calendars", context => SignIn(context, Session("1"), new() { CreatedAt = new() { Seconds = -1L << 60 } }), true },
        { "a player who is a path", context => SignIn(context, Session("../../../x")), true },
        { "a refusal", _ => new() { Error = AuthenticationResponse.Types.Error.WrongCredentials }, false },
        { "a refusal without a reason", _ => throw new RpcException(new(StatusCode.Unauthenticated, "")), false },
        { "a fault", _ => throw new InvalidOperationException(), false },
    };

    [Theory]
    [MemberData(nameof(Answers))]
    public async Task AStrangeAnswerDisturbsNothing(string what, Func<ServerCallContext, AuthenticationResponse> answer, bool isSignedIn)
    {
        using var device = new Device();
        var strange = new StrangeServer(answer);
        await using var server = await strange.Start(device);

        device.Start(server.Address);
        await device.Until(() => strange.Calls > 0 && !device.Core.Login.IsLoginInProgress);
        await Task.Delay(30, TestContext.Current.CancellationToken); // three beats of the heart

        Assert.False(device.Running.IsCompleted, what);
        Assert.Equal(isSignedIn, device.PlayerId != null);
        if (isSignedIn)
            Assert.Single(Directory.GetFiles(Path.Combine(device.Home.Data, "PlayerAccount")));
    }

    /// <summary>Otherwise it would be asked every second until the session ends.</summary>
    [Fact]
    public async Task ARefusedRefreshIsNotRepeated()
    {
        using var device = new Device();
        var end = device.Time.GetUtcNow().AddMinutes(4).ToUnixTimeSeconds();
        var strange = new StrangeServer(context => SignIn(context, Session("1", end)));
        await using var server = await strange.Start(device);

        device.Start(server.Address);
        await device.Until(() => strange.Refreshes > 0);
        await Task.Delay(200, TestContext.Current.CancellationToken); // twenty beats of the heart
        await device.Until(() => device.PlayerId == "1"); // meanwhile the game signs him in anew

        Assert.Equal(1, strange.Refreshes);
    }

    [Fact]
    public async Task NoFaultIsToldWhenTheGameClosesDuringARefresh()
    {
        using var device = new Device();
        var end = device.Time.GetUtcNow().AddMinutes(4).ToUnixTimeSeconds();
        var strange = new StrangeServer(context => SignIn(context, Session("1", end), new())) { IsSlow = true };
        await using var server = await strange.Start(device);
        device.Start(server.Address);
        await device.Until(() => strange.Refreshes > 0);

        device.SwitchOff();

        Assert.True(device.Running.IsCanceled);
        Assert.DoesNotContain(" error ", TestContext.Current.TestOutputHelper.Output);
    }

    /// <summary>As behind the sign-in page of a hotel, or when a server hangs. An earlier session goes on.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task WithoutABackendThePlayerStaysWhoHeIs(bool isHotel)
    {
        using var device = new Device();
        device.Start();
        await device.Ready;
        var player = device.PlayerId;
        var end = new CancellationTokenSource();
        await using var server = await TestServer.Start(_ => { }, app => app.Run(async context =>
        {
            if (!isHotel)
                await Task.Delay(Timeout.Infinite, end.Token);
            await context.Response.WriteAsync("<html>Room number?</html>");
        }));

        device.Start(server.Address);

        await device.Until(() => device.PlayerId != null);
        Assert.Equal(player, device.PlayerId);
        if (isHotel)
            await device.Until(() => device.Core.Connectivity.LastConnectionStatusDetected == ConnectionStatus.Offline);
        Assert.False(device.Running.IsCompleted);
        await end.CancelAsync();
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\n", "a: b\r\n")] // headers
    [InlineData("HTTP/1.1 200 OK\r\nContent-Type: application/grpc-web\r\n\r\n\0\0\x10\0\0", "farm")] // a message of one million bytes, and more
    [InlineData("HTTP/1.1 200 OK\r\nContent-Type: application/grpc-web\r\n\r\n\0\0\0\0\0\x80\x30\0\0\0", "a: b\r\n")] // trailers of the call
    [InlineData("HTTP/1.1 200 OK\r\nContent-Type: application/grpc-web\r\nTransfer-Encoding: chunked\r\n\r\n0\r\n", "a: b\r\n")] // and of the answer
    public async Task WhoNeverStopsTalkingIsNotListenedToForLong(string beginning, string more)
    {
        using var device = new Device();
        using var server = new EndlessServer(beginning, more);

        device.Start(server.Address);

        await device.Until(() => server.LongestSpeech > 0 && device.Core.Connectivity.LastConnectionStatusDetected == ConnectionStatus.Offline);
        Assert.InRange(server.LongestSpeech, 1, 30_000_000); // bytes, most of them on their way
        Assert.False(device.Running.IsCompleted);
    }

    private static AuthenticationResponse SignIn(ServerCallContext context, string token, PlayerAccount account = null)
    {
        context.ResponseTrailers.Add("session-id", token);
        context.ResponseTrailers.Add("refresh-token", "again");
        return new() { Success = new() { PlayerAccount = account } };
    }

    private static string Session(string playerId, long end = FarAway) => Token($$"""{"exp":{{end}},"playerId":"{{playerId}}"}""");

    private static string Token(string payload) => $"a.{Convert.ToBase64String(Encoding.UTF8.GetBytes(payload)).TrimEnd('=')}.b";

    /// <summary>Speaks until nobody listens any more.</summary>
    private sealed class EndlessServer : IDisposable
    {
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private readonly byte[] _beginning;
        private readonly byte[] _more;

        public EndlessServer(string beginning, string more)
        {
            _beginning = Encoding.Latin1.GetBytes(beginning);
            _more = Encoding.Latin1.GetBytes(string.Concat(Enumerable.Repeat(more, 10_000)));
            _listener.Start();
            _ = Listen();
        }

        public string Address => $"http://{_listener.LocalEndpoint}";

        /// <summary>In bytes, of those that are over.</summary>
        public long LongestSpeech { get; private set; }

        public void Dispose() => _listener.Dispose();

        private async Task Listen()
        {
            while (true)
                _ = Speak(await _listener.AcceptTcpClientAsync());
        }

        private async Task Speak(TcpClient client)
        {
            using var _ = client;
            var said = 0L;
            try
            {
                var stream = client.GetStream();
                await stream.ReadAtLeastAsync(new byte[1000], 1);
                await stream.WriteAsync(_beginning);
                for (;; said += _more.Length)
                    await stream.WriteAsync(_more);
            }
            catch (IOException)
            {
                LongestSpeech = Math.Max(LongestSpeech, said);
            }
        }
    }

    private sealed class StrangeServer(Func<ServerCallContext, AuthenticationResponse> answer) : PlayerService.PlayerServiceBase
    {
        public int Calls;
        public int Refreshes;

        /// <summary>Whoever asks for a new session waits in vain.</summary>
        public bool IsSlow { get; init; }

        public Task<TestServer> Start(Device device) => TestServer.Start(services =>
        {
            services.AddSingleton(this);
            services.AddSingleton(new EdgeServer(device.Time));
        }, app =>
        {
            app.MapGrpcService<StrangeServer>();
            app.MapGrpcService<EdgeServer>();
        });

        public override Task<AuthenticationResponse> AuthenticateDeviceId(AuthenticateDeviceIdRequest request, ServerCallContext context)
        {
            Interlocked.Increment(ref Calls);
            return Task.FromResult(answer(context));
        }

        public override async Task<AuthenticationResponse> RefreshSession(RefreshSessionRequest request, ServerCallContext context)
        {
            Interlocked.Increment(ref Refreshes);
            if (IsSlow)
                await Task.Delay(Timeout.Infinite, context.CancellationToken);
            return new() { Error = AuthenticationResponse.Types.Error.WrongCredentials };
        }
    }
}
