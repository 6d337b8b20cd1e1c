using System.Runtime.CompilerServices;

namespace PelicoGames.Social.Core;

/// <summary>What went wrong in a call to the backend. Failures are values here: whoever asked decides what they mean.</summary>
/// <param name="context">Whose errors these are, for the report.</param>
public sealed class ErrorRegistry(string context)
{
    private readonly OrderedDictionary<ErrorType, List<ErrorDetail>> _errors = [];

    public bool HasErrors => _errors.Count > 0;

    public bool HasErrorOfType(ErrorType errorType) => _errors.ContainsKey(errorType);

    public bool HasErrorsOfSeverity(ErrorLogSeverity logSeverity) => _errors.Keys.Any(type => type.LogSeverity == logSeverity);

    public int CountErrorsByType(ErrorType errorType) => _errors.TryGetValue(errorType, out var details) ? details.Count : 0;

    public int TotalErrorCount() => _errors.Sum(error => error.Value.Count);

    /// <param name="memberName">The operation that found the error.</param>
    public void AddError(
        ErrorType errorType, string details = "", RegisterBehaviour registerBehaviour = RegisterBehaviour.JustRegister,
        [CallerMemberName] string memberName = "")
    {
        var detail = new ErrorDetail(memberName, details);
        if (registerBehaviour == RegisterBehaviour.RegisterAndLogError)
            SocialLogger.LogError(nameof(ErrorRegistry), $"{errorType} {detail}");
        Add(errorType, detail);
    }

    /// <summary>Adds all errors of another one behind its own.</summary>
    public void Merge(ErrorRegistry otherRegistry)
    {
        foreach (var (errorType, details) in otherRegistry._errors)
            details.ForEach(detail => Add(errorType, detail));
    }

    /// <summary>Forgets them all.</summary>
    public void Recycle() => _errors.Clear();

    /// <summary>All of them on one line, or only those of one severity.</summary>
    public string GetErrorsReport(ErrorLogSeverity? logSeverity = null)
    {
        var errors = _errors.Where(error => logSeverity == null || error.Key.LogSeverity == logSeverity).ToList();
        var types = errors.Select(error => error.Key + string.Concat(error.Value.Select((detail, index) => $" [{index + 1}] {detail}")));
        var end = errors.Count > 0 ? "." : "";
        return $"Errors Found: {errors.Sum(error => error.Value.Count)} Context: {context}: {string.Join(". | ", types)}{end}";
    }

    private void Add(ErrorType errorType, ErrorDetail detail)
    {
        if (!_errors.TryGetValue(errorType, out var details))
            _errors[errorType] = details = [];
        details.Add(detail);
    }
}

/// <summary>A kind of error. Those with one identifier are the same.</summary>
public sealed record ErrorType(string Identifier, string Description, ErrorLogSeverity LogSeverity = ErrorLogSeverity.Error)
{
    public bool Equals(ErrorType other) => Identifier == other?.Identifier;

    public override int GetHashCode() => Identifier.GetHashCode();

    public override string ToString() => $"[{Identifier}] {Description}";
}

public enum ErrorLogSeverity
{
    Verbose = 0,
    Warning = 1,
    Error = 2,
}

public enum RegisterBehaviour
{
    JustRegister = 0,
    RegisterAndLogError = 1,
}

internal sealed record ErrorDetail(string Caller, string Details)
{
    public override string ToString() => Details == "" ? $"Caller: {Caller}" : $"Caller: {Caller} Details: {Details}";
}
