namespace TobHelper;

/// <summary>The outcome of something that may fail or be called off.</summary>
public readonly record struct Result
{
    /// <summary>Why it failed; empty otherwise.</summary>
    public string Message { get; private init; }

    public bool IsSuccess { get; private init; }
    public bool IsCancelled { get; private init; }

    /// <summary>Also true when it was cancelled.</summary>
    public bool IsFailed => !IsSuccess;

    public static Result Success() => new() { Message = "", IsSuccess = true };

    public static Result Error(string message) => new() { Message = message };

    public static Result Cancelled() => new() { Message = "", IsCancelled = true };
}
