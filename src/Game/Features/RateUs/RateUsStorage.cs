namespace TobHelper;

public sealed class RateUsStorage
{
    /// <summary>The player was asked. He won't be asked again.</summary>
    public bool automaticPromptShown;
}

partial class Data
{
    public RateUsStorage rateUs = new();
}
