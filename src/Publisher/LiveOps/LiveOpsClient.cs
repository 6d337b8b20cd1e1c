using System.Diagnostics;
using System.Net;
using Newtonsoft.Json;
using Pelico.Sdk.Logging;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;

namespace Pelico.Sdk.LiveOps;

/// <summary>Where the live-ops service is, and as which game we ask it.</summary>
public sealed record LiveOpsClientConfig
{
    /// <summary>Empty: nobody is asked, and the game lives on what it has.</summary>
    public string LiveOpsHost { get; init; } = "";
    public string ConfigRequestPath { get; init; } = "/api/v3/config";
    public string PelicoLabToken { get; init; } = "";
    public string UserAgent { get; init; } = "OTHER";
    public TimeSpan SingleRequestTimeout { get; init; } = TimeSpan.FromSeconds(2);
    public int RequestRetryCount { get; init; } = 2;
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Null when there is none, or none that can be trusted.</summary>
    internal Uri? Address => Uri.TryCreate(LiveOpsHost, UriKind.Absolute, out var host) && HttpRequest.IsSafe(host)
        ? new(host, ConfigRequestPath)
        : null;

    public LiveOpsClientConfig()
    {
    }

    public LiveOpsClientConfig(PelicoNestManifestConfiguration manifest)
    {
        manifest.TryGetString(out var host, "live-ops", "host");
        manifest.TryGetString(out var token, "live-ops", "token");
        (LiveOpsHost, PelicoLabToken) = (host, token);
        if (manifest.Platform != "")
            UserAgent = manifest.Platform.ToUpperInvariant();
    }
}

/// <summary>Asks the live-ops service for the values of a player. Works on any thread.</summary>
public sealed class LiveOpsClient(LiveOpsClientConfig config)
{
    private static readonly Logger Logger = new("LiveOps");

    /// <summary>Raised on the thread of the request, also when it has failed.</summary>
    public event Action<CompletedRequestInfo>? RequestCompleted;

    /// <exception cref="LiveOpsRequestException">There was no answer, or none of use.</exception>
    public async Task<LiveOpsConfigResponse?> GetConfig(PostConfigRequestBody payload, CancellationToken cancellation = default)
    {
        var watch = Stopwatch.StartNew();
        string? error = null;
        Logger.LogTrace("Fetching LiveOps config");
        try
        {
            return await new HttpRequest(config.Address!, payload) // who has no address asks nobody
            {
                Retries = config.RequestRetryCount,
                SingleRequestTimeout = config.SingleRequestTimeout,
                Time = config.Time,
            }.Execute<LiveOpsConfigResponse>(cancellation);
        }
        catch (HttpRequestExecutionException fault)
        {
            error = $"Error code {fault.StatusCode}: {fault.HttpResponseMessage?.ReasonPhrase}";
            throw await WrapException(fault);
        }
        catch (Exception fault)
        {
            error = $"{fault.GetType().FullName}: {fault.Message}";
            throw new LiveOpsRequestException("Internal operation failed.", fault);
        }
        finally
        {
            var request = new CompletedRequestInfo(config.ConfigRequestPath, payload.UserId, error, watch.Elapsed);
            Logger.Guard("Error while invoking RequestCompleted", () => RequestCompleted?.Invoke(request));
        }
    }

    private static async Task<LiveOpsRequestException> WrapException(HttpRequestExecutionException fault)
    {
        var code = (HttpStatusCode)fault.StatusCode;
        try
        {
            var body = fault.HttpResponseMessage == null ? "" : await fault.HttpResponseMessage.Content.ReadAsStringAsync();
            if (Json.Read<LiveOpsErrorResponse>(body) is { } error)
                return new($"Server returned code: {code}, Status {error.Status} Message: {error.Message}.", fault);
        }
        catch (Exception unreadable) when (unreadable is JsonException or InvalidOperationException)
        {
            // Then the code has to do.
        }

        return new($"Server returned code: {code}.", fault);
    }
}

public sealed class LiveOpsRequestException(string message, Exception reason) : Exception(message, reason)
{
    public bool HttpRequestTimeout => InnerException is HttpRequestExecutionException { Cause: HttpRequestFailureCause.Timeout };
}

public sealed record CompletedRequestInfo(string RequestPath, string UserId, string? Error, TimeSpan Duration);
