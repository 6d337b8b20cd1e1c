using System.Text.RegularExpressions;
using Grpc.Core;
using V1;

namespace PelicoGames.Social.Core;

/// <summary>Makes the calls to the backend and writes them down. None of them throws, unless nobody waits for it any more.</summary>
internal static partial class EdgeUtils
{
    public const string Tag = "EdgeService";
    private const int DefaultRequestTimeout = 10; // seconds

    public static readonly ErrorType GenericRcpExceptionError = new("GenericRcpExceptionError", "RpcException doing the request.");
    public static readonly ErrorType ExceptionError = new("ExceptionError", "Exception doing the request.");

    // Named as the server names it, so that its key follows a renamed message.
    private static readonly string RefusalKey = AuthenticationError.Descriptor.FullName + Metadata.BinaryHeaderSuffix;

    private static readonly long FirstSecond = DateTimeOffset.MinValue.ToUnixTimeSeconds();
    private static readonly long LastSecond = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    /// <summary>One of the generated methods that begin a call.</summary>
    public delegate AsyncUnaryCall<TResponse> Call<in TRequest, TResponse>(
        TRequest request, Metadata headers, DateTime? deadline, CancellationToken cancellation);

    /// <summary>For calls that bring their own credentials. Failures are logged.</summary>
    public static async Task<EdgeAnswer<TResponse>> DoRequest<TRequest, TResponse>(
        Call<TRequest, TResponse> requestMethod, TRequest request, Metadata headers, CancellationToken cancellation)
        where TResponse : class, IMessage
    {
        SocialLogger.Log(Tag, $"Requesting {requestMethod.Method.Name}");
        var answer = await Ask(requestMethod, request, headers, DefaultRequestTimeout, cancellation);
        if (answer.Response == null)
        {
            var what = answer.Error == ServerResponse.PlayerNotAuthenticatedError ? "RpcException. Authentication Error doing the request"
                : answer.Error == GenericRcpExceptionError ? "RpcException. Exception doing the request"
                : "Exception doing request";
            SocialLogger.LogError(Tag, $"{what}: {answer.ErrorText}");
        }

        return answer;
    }

    /// <summary>For calls of the signed-in player. A failure is told by the registry, and by nothing else.</summary>
    public static async Task<(TResponse? Response, ErrorRegistry Errors)> DoRequestV2<TRequest, TResponse>(
        TRequest request, ILoginService loginService, int timeoutInSeconds, Call<TRequest, TResponse> requestMethod, CancellationToken cancellation)
        where TRequest : IMessage
        where TResponse : class, IMessage
    {
        var name = requestMethod.Method.Name;
        var errors = new ErrorRegistry($"Request {name}");
        if (!loginService.IsLogged(out var player))
        {
            errors.AddError(ServerResponse.PlayerNotAuthenticatedError, $"Request {name}");
            return (null, errors);
        }

        SocialLogger.Log(Tag, $"Requesting {name} {TextOf(request)}");
        var answer = await Ask(requestMethod, request, player.AccessToken.BearerTokenMetadata, timeoutInSeconds, cancellation);
        if (answer.Response == null)
            errors.AddError(answer.Error!, $"Request: {answer.ErrorText}");
        return (answer.Response, errors);
    }

    public static DateTime GetRequestTimeout(int timeoutInSeconds) => DateTime.UtcNow.AddSeconds(timeoutInSeconds);

    /// <summary>The protocol knows no desktops.</summary>
    public static Platform GetPlatform() => Platform.Android;

    /// <summary>Gives an operation outside of our hands a limited time.</summary>
    public static async Task<(bool IsFinished, T? Result)> WaitOperationFinishes<T>(
        Task<T> operation, int secondsToWait, string name, CancellationToken cancellation)
    {
        try
        {
            return (true, await operation.WaitAsync(TimeSpan.FromSeconds(secondsToWait), cancellation));
        }
        catch (TimeoutException)
        {
            SocialLogger.LogWarning(Tag, $"Timeout waiting for operation. Time waiting: {secondsToWait} Method: {name}");
            return (false, default);
        }
    }

    /// <summary>The server's account as the client keeps it.</summary>
    public static PlayerAccount CreatePlayerAccount(V1.PlayerAccount? serverPlayerAccount)
    {
        var account = new PlayerAccount();
        if (serverPlayerAccount == null)
        {
            SocialLogger.LogError(Tag, "Failed to create player account. Server player account is null!");
            return account;
        }

        // Moments that no calendar has count as missing.
        if (serverPlayerAccount.CreatedAt?.Seconds is { } seconds && seconds >= FirstSecond && seconds <= LastSecond)
            account.CreatedAt = DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime;
        account.Nickname = serverPlayerAccount.PlayerInfo?.Nickname;
        account.MergeCredentials(serverPlayerAccount.Credentials.Select(linked => new AccountCredential(linked.Key, linked.Value, "")));
        account.MergeCredentials(serverPlayerAccount.ProviderCredentials.Select(credential =>
            new AccountCredential(credential.Key, credential.Value.Linked, credential.Value.AccountId)));
        return account;
    }

    private static async Task<EdgeAnswer<TResponse>> Ask<TRequest, TResponse>(
        Call<TRequest, TResponse> requestMethod, TRequest request, Metadata headers, int seconds, CancellationToken cancellation)
        where TResponse : class, IMessage
    {
        var name = requestMethod.Method.Name;
        try
        {
            using var call = requestMethod(request, headers, GetRequestTimeout(seconds), cancellation);
            var response = await call;
            var trailers = call.GetTrailers();
            var traceId = trailers.GetValue("trace-id");
            SocialLogger.Log(Tag, $"Request Completed! {name} Trace id: {traceId} Response: {TextOf(response)}");
            return new(response, traceId, trailers);
        }
        catch (Exception) when (cancellation.IsCancellationRequested)
        {
            throw new OperationCanceledException(cancellation); // calls say "Cancelled" also for a web page in place of an answer
        }
        catch (RpcException exception)
        {
            var failure = $"{name} Trace Id: {exception.Trailers.GetValue("trace-id")}";
            return exception.StatusCode == StatusCode.Unauthenticated
                ? new(ServerResponse.PlayerNotAuthenticatedError, $"{failure} Error: {ReadRefusal(exception.Trailers)}")
                : new(GenericRcpExceptionError, $"{failure} Status: {exception.StatusCode} Error:{exception.Status.Detail}");
        }
        catch (Exception exception)
        {
            return new(ExceptionError, $"{name} Error: {exception.Message}");
        }
    }

    // Not all servers say why.
    private static string ReadRefusal(Metadata trailers)
    {
        try
        {
            return trailers.GetValueBytes(RefusalKey) is { } refusal ? $"{AuthenticationError.Parser.ParseFrom(refusal).Type}" : "";
        }
        catch (InvalidProtocolBufferException)
        {
            return "";
        }
    }

    // By an account id some players sign in.
    private static string TextOf(IMessage message) => AccountIds().Replace($"{message}", "$1...");

    [GeneratedRegex("""("accountId": ")[^"]+""")]
    private static partial Regex AccountIds();
}

/// <summary>What a call brought: a response with its trailers, or an error.</summary>
internal readonly record struct EdgeAnswer<T>(
    T? Response, string? TraceId, Metadata? Trailers, ErrorType? Error = null, string? ErrorText = null)
    where T : class
{
    public EdgeAnswer(ErrorType error, string errorText) : this(null, null, null, error, errorText)
    {
    }
}
