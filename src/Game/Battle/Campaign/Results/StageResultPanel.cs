namespace Sproutmere;

/// <summary>
/// The end of a level. It pays the seed pack that the player has come to, the seed tokens and tools of the wave in which the level
/// has ended, and to beginners the energy that it has cost.
/// </summary>
public abstract class StageResultPanel : ResultPanel
{
    private readonly List<FinishReward> _places = [];
    private readonly List<(PendingReward Promise, SceneObject Place)> _currencies = [];
    private SceneObject _counters;
    private MainEnergyManager _mainEnergyManager;

    /// <summary>What reports call this end of a level, where it pays seed tokens and tools.</summary>
    protected abstract string CurrencySourceId { get; }

    public void ConstructStage(MainEnergyManager mainEnergyManager) => _mainEnergyManager = mainEnergyManager;

    /// <summary>Gives the player seed tokens.</summary>
    /// <param name="token">For a beginner.</param>
    public void SetTokenAmount(int token) => SetAmount(FinishRewardType.SeedToken, CurrencyType.SeedToken, token);

    /// <summary>Gives the player tools.</summary>
    /// <param name="tool">For a beginner.</param>
    public void SetToolAmount(int tool) => SetAmount(FinishRewardType.SeedTools, CurrencyType.Tool, tool);

    /// <summary>Gives the player the seed pack that the battle has earned, if any.</summary>
    public void SetEarnedReward(RewardData pack)
    {
        if (pack.type != RewardType.Undefined)
            OweAndShow(FinishRewardType.Pack, pack, SourceId);
    }

    /// <summary>Gives back the energy that the level has cost, as far as there is room for it.</summary>
    public void SetActiveEnergyReward()
    {
        var room = _mainEnergyManager.GetEnergyCap() - _mainEnergyManager.GetCurrentEnergy();
        var amount = Math.Min(_mainEnergyManager.EnergyToPlay, room);
        if (amount > 0)
            OweAndShow(FinishRewardType.Energy, new() { type = RewardType.Energy, energy = new(EnergyType.Main, EnergyStatType.Amount, amount) }, SourceId);
    }

    /// <summary>The counters of seed tokens and tools, above the ribbon, if the level pays any.</summary>
    protected SceneObject Counters() => _counters = Ui.Row(70,
        Ui.CurrencyLabel(CurrencyType.SeedToken, hasShop: false).Width(230),
        Ui.CurrencyLabel(CurrencyType.Tool, hasShop: false).Width(230)).Height(64).At(top: 22);

    /// <summary>Puts rewards side by side. Those that the level doesn't pay take up no room.</summary>
    protected Row Places(float spacing, params ReadOnlySpan<FinishReward> places)
    {
        _places.AddRange(places);
        return Ui.Row(spacing, [.. places]);
    }

    protected override void BeforeOpen()
    {
        base.BeforeOpen();
        _counters.Active = _currencies.Count > 0;
    }

    protected override void OnBoardShown()
    {
        base.OnBoardShown();
        foreach (var (promise, place) in _currencies)
            Collect(promise, place);
    }

    protected override Task Give(List<PendingReward> owed)
    {
        ResetFinishRewards();
        return base.Give(owed);
    }

    // They are with the player now.
    private void ResetFinishRewards()
    {
        foreach (var place in _places)
            place.ResetModel();
    }

    private void SetAmount(FinishRewardType type, CurrencyType currency, int amount)
    {
        if (amount > 0)
            _currencies.Add(OweAndShow(type, RewardManager.Grow(RewardData.Of(currency, amount)), CurrencySourceId));
    }

    private (PendingReward Promise, SceneObject Place) OweAndShow(FinishRewardType type, RewardData reward, string sourceId)
    {
        var place = _places.Find(place => place.Type == type);
        if (place != null)
        {
            place.Setup(RewardManager.GetIcon(reward), $"+{GameUtilities.ChangeMoneyFormat(reward.GetAmount())}");
            RewardManager.Explain(place.Object, reward, place.Amount);
        }

        return (Owe(reward, sourceId), place?.Object);
    }
}
