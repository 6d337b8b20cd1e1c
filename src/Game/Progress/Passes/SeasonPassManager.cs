using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A pass that won battles take further. Tickets open its other tracks, and are offered now and then.</summary>
public abstract class SeasonPassManager(
    PassSettings settings, RewardManager rewardManager, PurchaseService store, Analytics analytics, IStorage storage, SignalBus signalBus,
    GameLoop loop) : PassManager(settings, rewardManager, storage, signalBus, loop.Clock), IScheduledOffer
{
    private const string PointsName = "BattlePassPoint"; // in reports

    private readonly PassSettings _settings = settings;

    public override IReadOnlyList<PassTrack> Tracks => field ??= [PassTrack.Free, .. Tickets.Select(ticket => ticket.Track)];

    public abstract IReadOnlyList<PassTicket> Tickets { get; }

    public LocalizationKey Title => _settings.battlePassTitleKey;
    public LocalizationKey Description => _settings.battlePassDescriptionKey;
    public LocalizationKey CompletionBonusDescription => _settings.completionBonusDescriptionKey;

    public OfferKeyReference Key => new(Category);

    /// <summary>There are tickets that the player doesn't have.</summary>
    public bool IsAvailable => IsActive() && !IsFullyPurchased();

    public float RemainingSeconds => 0;

    /// <summary>What sells the tickets.</summary>
    protected abstract InAppPurchaseProductCategory Category { get; }

    public void ShowPopup() => loop.Scene.Popup<BattlePassOfferPopup>().Show(this);

    public bool IsFullyPurchased() => Tickets.All(ticket => IsOpen(ticket.Track));

    public PassTicket GetTicket(PassTrack track) => Tickets.First(ticket => ticket.Track == track);

    public string GetPriceText(PassTicket ticket) => store.GetPriceText(ticket.Product);

    /// <summary>What comes at once with a ticket, on top of the steps.</summary>
    public IReadOnlyList<RewardData> GetInstantRewards(PassTicket ticket) =>
        ticket.Track == PassTrack.Ultimate ? _settings.instantUltimatePurchaseRewards : _settings.instantPurchaseRewards;

    /// <param name="onBought">Doesn't run if the player changes his mind.</param>
    public void Buy(PassTicket ticket, Action onBought) => store.Buy(ticket.Product, AnalyticsPrefix, result =>
    {
        if (result.IsSuccess)
        {
            Use(ticket);
            onBought();
        }
        else if (!result.IsCancelled)
            Toast.Show(result.Message);
    }, LocalizationService.Get(ticket.Name), picture: Art.Get(ticket.Icon));

    /// <summary>As many as designers gave the reason.</summary>
    public void AddPoints(BattlePassPointEventType reason)
    {
        if (!IsActive() || !_settings.pointSources.TryGetValue(reason, out var points))
            return;

        AddPoints(points);
        analytics.ResourceFlow(new(PointsName, points, GetCurrentXp(), ResourceInfo.Source(ResourceSource, $"{reason}")));
    }

    /// <summary>Completes the present step, for developers.</summary>
    public void NextStep()
    {
        if (IsPassFullyCompleted())
            return;

        AddPoints(GetXpThreshold(GetCurrentLevel()) - GetCurrentXp());
        analytics.LogEvent("battle_pass_progress", new AnalyticsParam("step", GetCurrentLevel()));
    }

    /// <summary>Opens the tracks and gives what they have for the steps that are already reached.</summary>
    private void Use(PassTicket ticket)
    {
        RefreshCycleRemainingTime(); // a season that is over would take the ticket with it
        PassTrack[] opened = [.. Tracks.Where(track => track <= ticket.Track && !IsOpen(track))];
        State.isPremiumPurchased = true;
        State.isUltimatePurchased |= ticket.Track == PassTrack.Ultimate;
        Claim(
            [.. FindReady().Where(place => opened.Contains(place.Track))],
            GetInstantRewards(ticket),
            ticket.Track == PassTrack.Ultimate ? "battlepass_ultimate_purchase" : "battlepass_purchase");
    }
}

/// <summary>Opens a track of a pass, and those before it.</summary>
/// <param name="Color">The rarity whose colour it has.</param>
public sealed record PassTicket(PassTrack Track, InAppPurchaseProductType Product, string Icon, Rarity Color)
{
    public LocalizationKey Name => Track == PassTrack.Ultimate ? ultimate_track : premium_track;
}
