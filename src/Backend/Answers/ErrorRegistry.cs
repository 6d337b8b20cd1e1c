using System.Runtime.CompilerServices;

namespace PelicoGames.Social.Core;

/// <summary>What went wrong in a call to the backend. Failures are values here: whoever asked decides what they mean.</summary>
/// <param name="context">Whose errors these are, for the report.</param>
public sealed class ErrorRegistry(string context)
{
    private readonly OrderedDictionary<ErrorType, List<ErrorDetail>> _errors = [];

    public bool HasErrors => _errors.Count > 0;

    public bool HasErrorOfType(ErrorType errorType) => _errors.ContainsKey(errorType);

    /// <param name="memberName">The operation that found the error.</param>
    public void AddError(ErrorType errorType, string details = "", [CallerMemberName] string memberName = "") =>
        Add(errorType, new(memberName, details));

    /// <summary>Adds all errors of another one behind its own.</summary>
    public void Merge(ErrorRegistry otherRegistry)
    {
        foreach (var (errorType, details) in otherRegistry._errors)
            details.ForEach(detail => Add(errorType, detail));
    }

    /// <summary>All of them on one line.</summary>
    public string GetErrorsReport()
    {
        var types = _errors.Select(error => error.Key + string.Concat(error.Value.Select((detail, index) => $" [{index + 1}] {detail}")));
        var end = HasErrors ? "." : "";
        return $"Errors Found: {_errors.Sum(error => error.Value.Count)} Context: {context}: {string.Join(". | ", types)}{end}";
    }

    private void Add(ErrorType errorType, ErrorDetail detail)
    {
        if (!_errors.TryGetValue(errorType, out var details))
            _errors[errorType] = details = [];
        details.Add(detail);
    }
}

/// <summary>A kind of error. Those with one identifier are the same.</summary>
public sealed record ErrorType(string Identifier, string Description)
{
    public bool Equals(ErrorType? other) => Identifier == other?.Identifier;

    public override int GetHashCode() => Identifier.GetHashCode();

    public override string ToString() => $"[{Identifier}] {Description}";
}

internal sealed record ErrorDetail(string Caller, string Details)
{
    public override string ToString() => Details == "" ? $"Caller: {Caller}" : $"Caller: {Caller} Details: {Details}";
}
