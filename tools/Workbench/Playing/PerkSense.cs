using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>How much a player expects of a perk who reads its card and looks at the plants on it. In strength of young plants, as in <see cref="FieldSense"/>.</summary>
internal sealed class PerkSense(SilentGame game)
{
    private const float Coin = 0.3f;
    private const float FreeReroll = 4; // cards
    private const float OpenedSlot = 1.5f;
    private const float Heal = 4; // of a farm in need

    private static readonly Dictionary<PerkEffectType, float> WorthOfPercent = new()
    {
        [PerkEffectType.IncreaseCharacterHealth] = 1,
        [PerkEffectType.IncreaseCharacterDamage] = 1,
        [PerkEffectType.IncreaseCharacterAttackSpeed] = 1.2f,
        [PerkEffectType.IncreaseCharacterRange] = 0.3f,
        [PerkEffectType.IncreaseCharacterAoe] = 0.5f,
        [PerkEffectType.IncreaseCharacterSpecial] = 0.4f,
    };

    private Battle Stage => game.Service<StageManager>().ActiveStage;

    public float Judge(PerkData perk)
    {
        var (value, count) = (perk.EffectParams.effectValue, perk.EffectParams.targetCount);
        var wavesLeft = Stage.WaveCount - Stage.WaveIndex - 1;
        var shown = game.Service<PerkSceneManager>().FindPlants(perk).Sum(StrengthOf);
        return perk.Config.effectType switch
        {
            PerkEffectType.IncreaseMergeLevelRandom => GrowthBy(value) * Math.Min(count, Plants.Length) * Plants.Select(StrengthOf).DefaultIfEmpty().Average(),
            PerkEffectType.IncreaseMergeLevelLowestCharacter or PerkEffectType.IncreaseMergeLevelHighestCharacter => GrowthBy(value) * shown,
            PerkEffectType.GrantFreeReroll => FreeReroll * value,
            PerkEffectType.GrantInstantCoin => Coin * value,
            PerkEffectType.ClearWaveCoin => Coin * value * wavesLeft,
            PerkEffectType.ReduceLevelRandomBlockers => OpenedSlot * value * count,
            PerkEffectType.HealPlayerBase => Stage.GetTotalHealthRatio() < 0.6f ? Heal : 0,
            var effect => WorthOfPercent.GetValueOrDefault(effect) * value / 100 * shown,
        };
    }

    private PlaceablePlant[] Plants => [.. Stage.SlotsManagers.SelectMany(board => board.GetPlants())];

    private static float StrengthOf(PlaceablePlant plant) => MathF.Pow(FieldSense.Growth, plant.Settings.mergeLevel);

    private static float GrowthBy(float levels) => MathF.Pow(FieldSense.Growth, levels) - 1;
}
