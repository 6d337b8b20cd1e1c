using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>A leaf of the beanstalk: a level with its boss and its reward.</summary>
public sealed class MapLevel : Component
{
    public const float Height = 440;

    private const float BossHeight = 190;
    private const float RewardSize = 124;
    private const float SecondsUntilGone = 0.2f;

    private static readonly string[] Pieces = ["map-1", "map-2"];

    private SceneObject _boss;
    private RewardCell _reward;
    private Particles _puff;

    /// <summary>Where the player's hero stands, from the lower left corner.</summary>
    public Vector2 FigurePoint { get; private init; }

    /// <param name="number">Of the level, from 0. Leaves point to both sides in turn.</param>
    /// <param name="bestWave">0 for none.</param>
    public static MapLevel Template(TowerGround ground, int number, SoldierType boss, bool isCurrent, int bestWave)
    {
        var piece = Pieces[number % Pieces.Length];
        var level = new MapLevel { FigurePoint = ground.GetMapPoint(piece, "figure") };
        return Ui.Area(
            Ui.Image($"tower/{piece}").At(left: 0, top: -6),
            Place(Ui.Image(isCurrent ? "tower/badge-current" : "tower/badge-level").With(Ui.Label($"{number + 1}", 52).CentreAt(70, 54)), "badge"),
            level._boss = Place(Ui.Figure(boss.Figure(), BossHeight).Also(new Animator { IsUnscaled = true }), "boss"),
            level._puff = Place(Ui.Effect("poof"), "boss"),
            level._reward = Place(Ui.RewardCell(RewardSize).Hidden(), "reward"),
            bestWave > 0 ? Place(Ui.Pill(Ui.Label(LocalizationService.Get(best_wave_with_parameter, bestWave)), 50), "bestWave") : null)
            .Size(Screen.Width, Height).Add(level);

        T Place<T>(T part, string spot) where T : IPart =>
            ground.GetMapPoint(piece, spot) is var point ? part.CentreAt(point.X, Height - point.Y) : part;
    }

    public void ShowReward(RewardManager rewards, RewardData reward, bool isClaimed)
    {
        _reward.Object.Active = isClaimed || reward.type != RewardType.Undefined;
        rewards.Show(_reward, reward);
        _reward.State = isClaimed ? RewardState.Claimed : RewardState.ToCome;
    }

    /// <summary>He was beaten.</summary>
    public void PlayBossDisappear()
    {
        _puff.Play();
        this.After(SecondsUntilGone, () =>
        {
            AudioManager.Instance.PlaySound(AudioType.EnemyDeath);
            _boss.Active = false;
        }).Unscaled();
    }
}
