using System.Globalization;

namespace Sproutmere;

/// <summary>Knows the numbers behind the present battle that players don't see.</summary>
public sealed class DebugController(
    ChapterManager chapterManager, StageManager stageManager, SoldierManager soldierManager, DynamicDifficultyManager difficultyManager, GameLoop loop)
    : IInitializable
{
    private const string FormatStageInfo = "{0} :enemy level\n{1} :difficulty\nHP({2}),ATK({3}) :wave factors";
    private const string PowerFormat = "{0:F3} :Spawn Hızı\n{1:F3} :Hero DPS\n{2:F3} :Total Güç";

    private readonly BuildInfo _build = BuildInfo.Read();
    private SceneObject _canvas;

    public string Build => $"build: {_build.buildNo}\nversion: {_build.version}\ndate: {_build.date}";

    public string Chapter => $"Chapter_{chapterManager.CurrentChapterIndex + 1}";

    public string Level => $"Level_{chapterManager.CurrentLevelIndex + 1}";

    public string StageInfo
    {
        get
        {
            if (stageManager.ActiveStage is not { } stage)
                return string.Format(FormatStageInfo, "-", "-", "-", "-");

            var wave = stage.CurrentWaveStatFactors;
            return string.Format(
                CultureInfo.InvariantCulture, FormatStageInfo,
                soldierManager.GetEnemyLevel(), difficultyManager.GetCurrentFactor(), wave.health, wave.attack);
        }
    }

    /// <summary>Empty outside the endless mode.</summary>
    public string EndlessWave => stageManager.ActiveStage is EndlessMatchController endless
        ? $"Endless Real Wave: {endless.WaveIndex}\nEndless Cont Wave: {endless.EndlessWaveIndex}"
        : "";

    /// <summary>An estimate of how strong the player's boards are. Empty without plants.</summary>
    public string Power
    {
        get
        {
            var boards = stageManager.ActiveStage?.SlotsManagers ?? [];
            var plants = boards.SelectMany(board => board.GetPlants()).ToArray();
            if (plants.Length == 0)
                return "";

            var sprinklers = boards.SelectMany(board => board.GetSprinklerSlots())
                .Select(slot => slot.SlottedPlaceable).OfType<PlaceableSprinkler>();
            var spawnSpeed = sprinklers.Sum(GetWater) / plants.Average(plant => plant.Settings.fillAmount);
            var damage = plants.Sum(GetDamage);
            return string.Format(CultureInfo.InvariantCulture, PowerFormat, spawnSpeed, damage, spawnSpeed * damage);
        }
    }

    private CharacterPerkData[] DamagePerks =>
    [
        .. (loop.Scene.Services.Find<PerkSceneManager>()?.AppliedPerks.Values ?? []).OfType<CharacterPerkData>()
            .Where(perk => perk.Config.effectType is PerkEffectType.IncreaseCharacterDamage or PerkEffectType.IncreaseCharacterAttackSpeed),
    ];

    // It outlives all scenes.
    public void Initialize() => _canvas = loop.Persistent.Add(DebugCanvas.Template(this));

    public void ShowOrHide() => _canvas.Active = !_canvas.Active;

    /// <summary>What a sprinkler gives a second: its water reaches each of the eight sectors once a turn.</summary>
    private static float GetWater(PlaceableSprinkler sprinkler) =>
        sprinkler.Stats.GetCurrentValue(StatType.WaterAmount) * BoardShape.Sectors
        * MathF.Abs(sprinkler.Stats.GetCurrentValue(StatType.RotationSpeed)) / 360;

    private float GetDamage(PlaceablePlant plant)
    {
        var hero = plant.Settings.soldierSettings;
        var stats = new StatsController(hero.stats.Get(plant.Settings.mergeLevel + 1));
        foreach (var perk in DamagePerks.Where(perk => perk.TargetCharacterType == hero.type))
        {
            foreach (var stat in perk.CharacterConfig.effectedStats)
                stats.AddFactor(stat, perk.EffectParams.effectValue * 0.01f);
        }

        return stats.GetCurrentValue(StatType.Attack) / stats.GetCurrentValue(StatType.AttackSpeed);
    }
}
