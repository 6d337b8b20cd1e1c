namespace Sproutmere;

/// <summary>Names a rarity on its colour.</summary>
public sealed class RarityTag : Label
{
    public Rarity Rarity
    {
        set
        {
            var ground = Object.Get<Image>();
            ground.Picture = ground.Picture.Of(value);
            Text = LocalizationService.Get(LocalizedRarity.GetLocalizedRarity(value), CaseStyle.UpperCase);
        }
    }
}
