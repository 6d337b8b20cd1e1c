namespace TobHelper;

/// <summary>How something ended that may also fail or be called off.</summary>
public readonly record struct Result
{
    /// <summary>Why it failed; empty otherwise.</summary>
    public string Message { get; private init; }

    public bool IsSuccess { get; private init; }
    public bool IsCancelled { get; private init; }

    /// <summary>Also true when it was called off.</summary>
    public bool IsFailed => !IsSuccess;

    public static Result Success() => new() { Message = "", IsSuccess = true };

    public static Result Error(string message) => new() { Message = message };

    public static Result Cancelled() => new() { Message = "", IsCancelled = true };
}
