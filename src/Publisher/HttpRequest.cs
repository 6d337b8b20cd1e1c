using System.Net;
using System.Text;
using Newtonsoft.Json;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>
/// Sends JSON to a server and reads its answer. Where none comes, it tries again after some seconds. Works on any thread.
/// </summary>
public sealed record HttpRequest(Uri Address, object JsonPayload)
{
    private const int LargestAnswer = 4_000_000; // bytes

    private static readonly Logger Logger = new("HttpRequest");

    // An answer from another address than the one we trust is none.
    private static readonly HttpClient Client = new(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false })
    {
        MaxResponseContentBufferSize = LargestAnswer,
        Timeout = Timeout.InfiniteTimeSpan, // each attempt has its own
    };

    /// <summary>Further attempts after the first one.</summary>
    public int Retries { get; init; }

    /// <summary>From the beginning of an attempt to the last byte of its answer.</summary>
    public required TimeSpan SingleRequestTimeout { get; init; }
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Secrets go to nobody but the server: only on this computer there may be one without encryption.</summary>
    public static bool IsSafe(Uri address) =>
        address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback;

    /// <exception cref="HttpRequestExecutionException">There was no answer, or none of use.</exception>
    public async Task<T?> Execute<T>(CancellationToken cancellation = default)
    {
        HttpResponseMessage? response = null;
        Exception? failure = null;
        var attempt = 0;
        while (attempt <= Retries && response is not { StatusCode: < HttpStatusCode.InternalServerError })
        {
            if (attempt > 0)
                await Task.Delay(TimeSpan.FromSeconds(2 + 1.25 * attempt), Time, cancellation);

            attempt++;
            Logger.LogTrace($"HTTP request to {Address}. Attempt {attempt} of {Retries + 1}");
            try
            {
                response = await Send(cancellation);
                Logger.LogTrace($"HTTP response from {Address}: {response.StatusCode}");
            }
            catch (Exception fault) when (!cancellation.IsCancellationRequested)
            {
                failure = fault;
                Logger.LogTrace($"HTTP request to {Address} failed: {fault.Message}");
            }
        }

        if (response is { IsSuccessStatusCode: true })
            return await Read<T>(response, attempt);
        if (response is { StatusCode: < HttpStatusCode.InternalServerError } || failure == null)
            throw HttpRequestExecutionException.ForStatus(response!, attempt);

        throw new HttpRequestExecutionException(failure.Message, failure) { AttemptsMade = attempt, Cause = FindCause(failure) };
    }

    // With the whole answer, so that nothing waits for its end without a limit.
    private async Task<HttpResponseMessage> Send(CancellationToken cancellation)
    {
        using var limit = new CancellationTokenSource(SingleRequestTimeout, Time);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, cancellation);
        using var content = new StringContent(Json.Write(JsonPayload), Encoding.UTF8, "application/json");
        return await Client.PostAsync(Address, content, either.Token);
    }

    private static async Task<T?> Read<T>(HttpResponseMessage response, int attempts)
    {
        try
        {
            return Json.Read<T>(await response.Content.ReadAsStringAsync());
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException) // the latter for an unknown encoding
        {
            throw new HttpRequestExecutionException(fault.Message, fault)
            {
                StatusCode = (int)response.StatusCode,
                AttemptsMade = attempts,
                Cause = HttpRequestFailureCause.UnsupportedResponsePayload,
                HttpResponseMessage = response,
            };
        }
    }

    private static HttpRequestFailureCause FindCause(Exception failure) => failure switch
    {
        OperationCanceledException => HttpRequestFailureCause.Timeout,
        HttpRequestException { HttpRequestError: HttpRequestError.ConfigurationLimitExceeded } =>
            HttpRequestFailureCause.UnsupportedResponsePayload,
        HttpRequestException or IOException => HttpRequestFailureCause.ConnectionError,
        _ => HttpRequestFailureCause.Other,
    };
}

public sealed class HttpRequestExecutionException(string message, Exception? reason = null) : Exception(message, reason)
{
    /// <summary>0 without an answer.</summary>
    public int StatusCode { get; init; }
    public int AttemptsMade { get; init; }
    public HttpRequestFailureCause Cause { get; init; }

    /// <summary>The last answer with its whole body.</summary>
    public HttpResponseMessage? HttpResponseMessage { get; init; }

    internal static HttpRequestExecutionException ForStatus(HttpResponseMessage response, int attempts)
    {
        var status = response.StatusCode;
        return new($"Response finished with status code other than 2xx. Status code: {(int)status} ({status})")
        {
            StatusCode = (int)status,
            AttemptsMade = attempts,
            Cause = status == HttpStatusCode.RequestTimeout
                ? HttpRequestFailureCause.Timeout
                : HttpRequestFailureCause.NonSuccessStatusCode,
            HttpResponseMessage = response,
        };
    }
}

public enum HttpRequestFailureCause
{
    Other = 0,
    NonSuccessStatusCode = 1,
    Timeout = 2,
    UnsupportedResponsePayload = 3,
    ConnectionError = 4,
}
