namespace TobHelper;

public enum CaseStyle
{
    None,
    TitleCase,
    UpperCase,
}

/// <summary>How a text is changed before it is shown. A <see cref="CaseStyle"/> converts to it.</summary>
/// <param name="BreakToLines">Each word on a line of its own.</param>
public readonly record struct LocalizationOptions(CaseStyle CaseStyle, bool BreakToLines = false)
{
    public static implicit operator LocalizationOptions(CaseStyle style) => new(style);
}
