namespace Sproutmere.LuckyDefense;

/// <summary>How strong enemies are. Health is rounded after each factor, so that it is always a whole number.</summary>
/// <param name="EnemyMoveSpeed">Strides a second: see <see cref="TowerGround.Stride"/>.</param>
public readonly record struct EnemyStatValues(float EnemyHealth, float EnemyMoveSpeed, float BossHealth, float BossMoveSpeed)
{
    public EnemyStatValues ApplyLevelBalance(LevelData level) => new(
        RoundHealth(EnemyHealth * level.LevelHealthMultiplier),
        EnemyMoveSpeed * level.LevelMoveSpeedMultiplier,
        RoundHealth(BossHealth * level.LevelBossHealthMultiplier),
        BossMoveSpeed * level.LevelBossMoveSpeedMultiplier);

    public EnemyStatValues ApplyWaveMultiplier(float health, float bossHealth) => this with
    {
        EnemyHealth = RoundHealth(EnemyHealth * health),
        BossHealth = RoundHealth(BossHealth * bossHealth),
    };

    private static float RoundHealth(float health) => MathF.Floor(health + 0.5f);
}
