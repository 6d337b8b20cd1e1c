namespace Sproutmere;

/// <summary>
/// The look of a perk: a tile in the colour of its rarity, perhaps with a description. A perk for a hero or
/// sprinkler shows their figure, with the perk's own sign small beside it.
/// </summary>
public sealed class PerkFace : Component
{
    private const float FigureShare = 0.8f; // of the height
    private const float SignShare = 0.42f;

    internal Image Tile;
    internal SceneObject Picture;
    internal Label Description; // may be missing
    private SoldierManager _soldierManager;

    public void Construct(SoldierManager soldierManager) => _soldierManager = soldierManager;

    public void Show(PerkData perk)
    {
        Tile.Picture = perk.PerkBackground;
        Description?.Text = Describe(perk, _soldierManager);
        Picture.DestroyChildren();
        var size = ((UiRect)Picture.Transform).Height;
        var figure = perk switch
        {
            CharacterPerkData heroPerk => FigureOf(heroPerk.TargetCharacterType, size),
            HeroOfferPerkData offer => FigureOf(offer.TargetCharacterType, size),
            SprinklerOfferPerkData offer => Ui.Image($"board/{offer.TargetSprinklerType.Picture()}").Size(size * FigureShare),
            _ => null,
        };
        var sign = Ui.Image(perk.Config.Icon);
        Picture.With(figure, figure == null ? sign.Size(size * FigureShare) : sign.Size(size * SignShare).At(right: 0, bottom: 0));
    }

    /// <summary>Describes what the perk does, with its numbers and names.</summary>
    public static string Describe(PerkData perk, SoldierManager soldierManager)
    {
        var values = new List<object>();
        if (perk.EffectParams.hasMultipleTarget)
            values.Add(GameUtilities.ChangeMoneyFormat(perk.EffectParams.targetCount));
        values.Add(perk.EffectParams.effectValue.ToString("0.##")); // coins may arrive 0.35 s sooner
        if (perk is CharacterPerkData heroPerk)
        {
            var hero = soldierManager.GetInfo(heroPerk.TargetCharacterType);
            values.Add(LocalizationService.Get(hero.title));
            values.Add(LocalizationService.Get(hero.skillMiniDescriptionKey));
        }

        return LocalizationService.Get(perk.Config.descriptionKey, [.. values]);
    }

    private SceneObject FigureOf(SoldierType hero, float size) =>
        Ui.Figure(_soldierManager.GetVariantInfo(hero).path, size * FigureShare).At(bottom: size * (1 - FigureShare) / 2);
}
