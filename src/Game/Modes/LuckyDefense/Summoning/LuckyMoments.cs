namespace Sproutmere.LuckyDefense;

/// <summary>Lets everybody see when luck was kind: the rarer the hero, the greater his arrival.</summary>
public sealed class LuckyMoments(BattleField field, FloatingTextController floatingText, CameraManager cameraManager)
{
    private const float WordHeight = 1.2f * TowerGround.Stride;

    public void Celebrate(Hero hero)
    {
        if (hero.Rarity is Rarity.Common or Rarity.Uncommon)
            return;

        floatingText.ShowWord(hero.Transform.Point + new Vector2(0, WordHeight), LocalizedRarity.GetLocalizedRarity(hero.Rarity), RarityColors.Of(hero.Rarity));
        if (hero.Rarity == Rarity.Rare)
            return;

        field.Play("super-merge", hero.Transform.Point);
        AudioManager.Instance.PlaySound(AudioType.CardReveal);
        if (hero.Rarity is Rarity.Legendary or Rarity.Mythical)
            cameraManager.SetShake(0.6f, 0.1f, 0.3f);
    }
}
