namespace Sproutmere;

/// <summary>The packages of speed-up time.</summary>
public sealed record GameSpeedRepository
{
    public IReadOnlyList<GameSpeedPackage> packages { get; init; } =
    [
        new(GameSpeedPackageType.GameSpeedPackageFree, 30),
        new(GameSpeedPackageType.GameSpeedPackageAds, 30),
        new(GameSpeedPackageType.GameSpeedPackage1, 24 * 60, new(CurrencyType.Gem, 20)),
        new(GameSpeedPackageType.GameSpeedPackage2, 7 * 24 * 60, new(CurrencyType.Gem, 60)),
        new(GameSpeedPackageType.GameSpeedPackageInfinite, -1, new(CurrencyType.Gem, 120)),
    ];
}

/// <param name="duration">Minutes, below 0 for ever.</param>
/// <param name="firstTimeReward">Comes with the first package of its type.</param>
public sealed record GameSpeedPackage(GameSpeedPackageType type, int duration, Currency firstTimeReward = default);

/// <summary>The numbers are stored in saved games.</summary>
public enum GameSpeedPackageType
{
    GameSpeedPackageFree = -1,
    GameSpeedPackageAds = 0,
    GameSpeedPackage1 = 1,
    GameSpeedPackage2 = 2,
    GameSpeedPackageInfinite = 3,
}
