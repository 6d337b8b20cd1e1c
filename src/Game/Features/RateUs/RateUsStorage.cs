namespace TobHelper;

public sealed class RateUsStorage
{
    /// <summary>The player was asked. He won't be asked again.</summary>
    public bool automaticPromptShown;

    /// <summary>How often that was, and when the last time, in universal time.</summary>
    public int promptCount;
    public DateTime lastPromptAt;

    /// <summary>He gave five stars.</summary>
    public bool rated;
}

partial class Data
{
    public RateUsStorage rateUs = new();
}
