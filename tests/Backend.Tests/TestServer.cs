using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using PelicoGames.Social.Core;
using PelicoGames.Social.Core.Server;

namespace Pelico.Tests;

/// <summary>A web server on this computer, which speaks the protocol with code that isn't ours.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private readonly WebApplication _app;

    private TestServer(WebApplication app) => _app = app;

    public string Address => _app.Urls.Single();

    /// <summary>Nobody gets an answer any more. The address stays ours, or another program could take it before we are back.</summary>
    public bool IsUnplugged { get; set; }

    /// <summary>The game's own backend.</summary>
    public static Task<TestServer> Start(Device device) => Start(services =>
    {
        services.AddSingleton(new PlayerServer(new(device.Home.Cloud), device.Options(""), device.Redeem, device.Time));
        services.AddSingleton(new EdgeServer(device.Time));
    }, app =>
    {
        app.MapGrpcService<PlayerServer>();
        app.MapGrpcService<EdgeServer>();
    });

    public static async Task<TestServer> Start(Action<IServiceCollection> serve, Action<WebApplication> map)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        builder.Services.AddGrpc();
        serve(builder.Services);
        var app = builder.Build();
        var server = new TestServer(app);
        app.Use((context, next) =>
        {
            if (!server.IsUnplugged)
                return next(context);

            context.Abort();
            return Task.CompletedTask;
        });
        app.UseGrpcWeb(new() { DefaultEnabled = true });
        map(app);
        await app.StartAsync();
        return server;
    }

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync(new CancellationToken(canceled: true)); // like a pulled plug
        await _app.DisposeAsync();
    }
}
