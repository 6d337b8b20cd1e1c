namespace TobHelper;

/// <summary>What reports say about the player as a whole.</summary>
public sealed class AnalyticsCollectors(Services services) : IInitializable
{
    public LoadoutCollector Loadout { get; private set; }
    public WalletCollector Wallet { get; private set; }
    public ProgressionContextCollector Progression { get; private set; }

    // Created on first use, because they need services that send reports themselves.
    public void Initialize()
    {
        Loadout = services.Create<LoadoutCollector>();
        Wallet = services.Create<WalletCollector>();
        Progression = services.Create<ProgressionContextCollector>();
    }
}

public sealed class WalletCollector(CurrencyManager currencies)
{
    public WalletInfo GetWallet() => new(
        coin: Get(CurrencyType.Coin),
        skip_its: Get(CurrencyType.SkipIts),
        seed_token: Get(CurrencyType.SeedToken),
        tool_token: Get(CurrencyType.Tool),
        gem: Get(CurrencyType.Gem),
        artifact_key: Get(CurrencyType.ArtifactKey));

    private int Get(CurrencyType type) => (int)currencies.Get(type);
}

public sealed class ProgressionContextCollector(ChapterManager chapters)
{
    public ProgressionContextInfo GetInfo(int contentLevelId, int chapterId) =>
        new(chapters.IsEndlessLoop, contentLevelId, chapterId, chapters.WorldId);
}
