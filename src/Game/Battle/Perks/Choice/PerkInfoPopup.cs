namespace Sproutmere;

/// <summary>Explains one of the player's perks.</summary>
public sealed class PerkInfoPopup : IPopup, IOnDemand
{
    private PerkFace _face;

    public static SceneObject Template() => Ui.Popup<PerkInfoPopup>(popup =>
    {
        popup._face = Ui.PerkTile(240);
        popup._face.Description = Ui.Sentence("", 40);
        return [Ui.Column(32, popup._face, popup._face.Description.Width(560))];
    }, width: 700);

    public void ShowPerkInfo(PerkData perk)
    {
        _face.Show(perk);
        Show();
    }
}
