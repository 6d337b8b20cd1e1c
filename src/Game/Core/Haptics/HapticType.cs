namespace TobHelper;

/// <summary>How something feels.</summary>
public enum HapticType
{
    Undefined = 0,
    Selection = 1,
    Success = 2,
    Warning = 3,
    Failure = 4,
    Default = 5,
    Light = 6,
    Medium = 7,
    Heavy = 8,
}
