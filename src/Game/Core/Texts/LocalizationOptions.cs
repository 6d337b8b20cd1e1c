namespace TobHelper;

public enum CaseStyle
{
    None,
    TitleCase,
    UpperCase,
}

/// <summary>What happens to a text before it is shown. A case alone will do in its place.</summary>
/// <param name="BreakToLines">Each word on a line of its own.</param>
public readonly record struct LocalizationOptions(CaseStyle CaseStyle, bool BreakToLines = false)
{
    public static implicit operator LocalizationOptions(CaseStyle style) => new(style);
}
