namespace TobHelper;

public sealed class DamageTextStorage
{
    /// <summary>Off until the player switches the numbers on.</summary>
    public bool isDamageTextEnabled;
}

partial class Data
{
    public DamageTextStorage damageText = new();
}
