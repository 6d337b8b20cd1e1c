namespace Sproutmere;

/// <summary>A card with a perk that the player may take.</summary>
public sealed class PerkSelectionElement : BaseButton
{
    private const float StepSeconds = 0.2f;

    internal PerkFace PerkFace;
    internal Label RarityText;
    internal PlantRow Plants;
    private PerkSceneManager _perkSceneManager;

    public PerkData AssignedPerkData { get; private set; }

    public void Construct(PerkSceneManager perkSceneManager) => _perkSceneManager = perkSceneManager;

    /// <param name="delay">Seconds until the card pops up.</param>
    public void Init(PerkData perk, float delay)
    {
        AssignedPerkData = perk;
        Object.Active = true;
        PerkFace.Show(perk);
        Plants.Show(_perkSceneManager.FindPlants(perk));
        RarityText.Text = LocalizationService.Get(LocalizedRarity.GetLocalizedPerkRarity(perk.Rarity));
        RarityText.Object.Get<Image>().Picture = Art.Get(perk.PerkBackground.Name.Replace("square", "tag"));
        SetInteractable(true);
        Transform.KillTweens();
        Transform.LocalScale = Vector2.Zero;
        Transform.ScaleTo(1, StepSeconds).Ease(Ease.OutBack).Delay(delay).Unscaled();
    }

    public void SetInteractable(bool state) => Interactable = Animated = state;

    /// <summary>Confirms the player's choice with a motion.</summary>
    public Tween AnimateSelection() => this.Sequence()
        .Append(Transform.ScaleTo(1.2f, StepSeconds).Ease(Ease.OutQuad))
        .Append(Transform.ScaleTo(1, StepSeconds).Ease(Ease.InQuad));

    public Tween AnimateLeaving() => Transform.ScaleTo(0, StepSeconds).Ease(Ease.InQuad);
}

partial class Ui
{
    /// <summary>A card with a perk and the plants that gain from it, 328 x 600 and a tag above it.</summary>
    public static PerkSelectionElement PerkCard()
    {
        var card = new PerkSelectionElement { PerkFace = new PerkFace() };
        var face = card.PerkFace;
        Press(card, "icons/rarity/square-common",
            Rays(420, Color.White.WithAlpha(0.5f)).CentreAt(164, 156),
            face.Picture = Area().Size(226).CentreAt(164, 140),
            Image("ui/panel").At(left: 14, right: 14, bottom: 26).Height(320).With(
                Column(6, Align.Stretch, (face.Description = Sentence("", 34)).Grow(), card.Plants = PlantRow.Template())
                    .At(left: 18, top: 22, right: 18, bottom: 22)),
            card.RarityText = Label("", 32).On("icons/rarity/tag-common", new(30, 0, 30, 5)).Size(216, 58).CentreAt(164, -6))
            .Size(328, 600).Also(face);
        face.Description.Style = face.Description.Style with { SmallestSize = 26 };
        face.Tile = card.Object.Get<Image>();
        return card;
    }
}
