namespace Sproutmere;

/// <summary>
/// A place for a hero's portrait on the panels that end a battle. That of the best hero stays visible while it is empty.
/// </summary>
public sealed class FinishPanelCharacterView(Image icon, bool isMvp = false) : Component
{
    public bool IsMvp => isMvp;

    /// <summary>Free for a portrait.</summary>
    public bool IsReady => icon.Picture == null;

    public void Setup(Picture portrait)
    {
        icon.Picture = portrait;
        Object.Active = true;
    }

    public void ResetModel()
    {
        icon.Picture = null;
        Object.Active &= isMvp;
    }
}
