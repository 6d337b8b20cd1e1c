namespace TobHelper;

public sealed class DamageTextStorage
{
    /// <summary>Off by default.</summary>
    public bool isDamageTextEnabled;
}

partial class Data
{
    public DamageTextStorage damageText = new();
}
