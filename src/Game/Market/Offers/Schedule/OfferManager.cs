namespace Sproutmere;

/// <summary>
/// Decides which offers show themselves after a level and at the start of the game, and which stand beside the map. They wait in a
/// queue, also over the end of the game, until the menu has time for them.
/// </summary>
public sealed class OfferManager(
    OfferManagerSettings settings, IEnumerable<IScheduledOffer> offers, ShopBundleOffersSectionManager bundles,
    ChapterManager chapterManager, IStorage storage, Clock clock, SignalBus signalBus) : IInitializable, ITickable
{
    private const int MostBundlesWithoutRules = 2;

    private readonly Dictionary<OfferKeyReference, IScheduledOffer> _offers = offers.Concat(bundles.Offers).ToDictionary(offer => offer.Key);

    private OfferMenuSettings Menu => settings.menuSettings;
    private OfferManagerStorage Saved => storage.Data.shop.offerManager;

    public void Initialize()
    {
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);
        signalBus.Subscribe<PlayerLoginSignal>(OnPlayerLogin);
        signalBus.Subscribe<IAPOfferCooldownChangedSignal>(_ => RefreshMenu());
        RefreshMenu();
    }

    /// <summary>Looks once a second whose turn it is beside the map.</summary>
    public void Tick()
    {
        if (clock.IsNewSecond)
            RefreshMenu();
    }

    /// <summary>Shows the next offer that waits. Those that are gone meanwhile are forgotten.</summary>
    /// <returns>Whether there was one.</returns>
    public bool ShowNext()
    {
        while (Saved.pendingOffers.Count > 0)
        {
            var offer = Saved.pendingOffers[0];
            Saved.pendingOffers.RemoveAt(0);
            storage.SaveSoon();
            if (!IsAvailable(offer))
                continue;

            Saved.NoteShown(offer, clock.UtcNow);
            signalBus.Fire(new OfferPopupShownSignal(offer));
            Find(offer).ShowPopup();
            return true;
        }

        return false;
    }

    /// <summary>Whether an offer stands beside the map now.</summary>
    public bool CanShowMenuOffer(OfferKeyReference offer) => Saved.menuOffers.Exists(shown => offer.Includes(shown) && IsAvailable(shown));

    private bool IsAvailable(OfferKeyReference offer) =>
        Find(offer) is { IsAvailable: true } found && (found.Key == offer || found.HasNext(offer.productType));

    private IScheduledOffer Find(OfferKeyReference offer) =>
        _offers.GetValueOrDefault(offer) ?? _offers.GetValueOrDefault(new(offer.category));

    private void RefreshMenu()
    {
        if (Menu.rules.Count == 0)
            return;

        var offers = ChooseMenuOffers();
        if (offers.SequenceEqual(Saved.menuOffers))
            return;

        Saved.menuOffers = offers;
        storage.SaveSoon();
    }

    private List<OfferKeyReference> ChooseMenuOffers()
    {
        var chosen = new List<OfferKeyReference>();
        var slots = FindSlots(chapterManager.EndlessLevelIndex).ToArray();
        foreach (var (i, slot) in slots.Index())
            chosen.AddRange(InTurn([.. slot.Where(IsAvailable)], i).Except(chosen).Take(1).ToArray());

        var others = bundles.Offers.Where(bundle => bundle.Settings.showMenuButtonWithoutRule && bundle.IsAvailable)
            .Select(bundle => bundle.Key).Except(chosen).ToArray();
        chosen.AddRange(slots.Length == 0 ? others : others.Take(slots.Length - chosen.Count));
        return chosen;
    }

    private IEnumerable<IReadOnlyList<OfferKeyReference>> FindSlots(int level)
    {
        if (Menu.afterLevelThreshold == 0 || level < Menu.afterLevelThreshold)
        {
            var slots = Menu.rules.FirstOrDefault(rule => level >= rule.minLevel && level <= rule.maxLevel)?.slots ?? [];
            return Menu.slotCount > 0 ? slots.Take(Menu.slotCount) : slots;
        }

        var available = bundles.Offers.Where(bundle => bundle.IsAvailable).ToArray();
        var cheapest = Menu.useCheapestBundleAfterThreshold ? available.MinBy(bundle => bundle.Price) : null;
        var dearest = Menu.useMostExpensiveBundleAfterThreshold ? available.MaxBy(bundle => bundle.Price) : null;
        return new[] { cheapest, dearest }.OfType<ShopBundleOffer>().Select(bundle => new[] { bundle.Key });
    }

    // Places with the same offers start at different ones.
    private IEnumerable<OfferKeyReference> InTurn(OfferKeyReference[] offers, int slot)
    {
        var turn = Menu.cycleSeconds > 0 ? (long)((clock.UtcNow - DateTime.UnixEpoch).TotalSeconds / Menu.cycleSeconds) + slot : 0;
        return offers.Select((_, i) => offers[(turn + i) % offers.Length]);
    }

    private void OnStageEnded(StageEndedSignal end)
    {
        if (!GameManager.IsInCampaign)
            return;

        var (level, hasQueued) = (chapterManager.EndlessLevelIndex, false);
        foreach (var entry in settings.triggerOffers)
        {
            foreach (var (i, trigger) in entry.triggers.Index())
            {
                var state = Saved.GetTriggerState(entry.offer, i);
                if (state.fired || state.pending && hasQueued || !state.pending && !trigger.IsMet(end.win, level, state))
                    continue;

                // The player gets one offer after a level. Another one that is due just now doesn't come.
                state.fired = IsAvailable(entry.offer);
                state.pending = !state.fired;
                if (state.fired && !hasQueued)
                {
                    if (Find(entry.offer) is ShopBundleOffer bundle)
                        OnBundleTriggered(bundle);
                    Queue(entry.offer);
                    hasQueued = true;
                }
            }
        }

        storage.SaveSoon();
    }

    private void OnBundleTriggered(ShopBundleOffer bundle)
    {
        if (Menu.rules.Count == 0)
            Saved.menuOffers = [.. Saved.menuOffers.Except([bundle.Key]).Append(bundle.Key).TakeLast(MostBundlesWithoutRules)];
        signalBus.Fire(new ShopBundleOfferTriggeredSignal(bundle.Settings.type));
    }

    private void OnPlayerLogin(PlayerLoginSignal login)
    {
        var (rules, now) = (settings.loginOffers, clock.UtcNow);
        if (login.LastLoginTime == default || Saved.loginGlobalCooldownUntil > now)
            return;

        var next = rules.offers.FirstOrDefault(entry =>
            IsAvailable(entry.offer) && (!entry.requireFreeChainOffer || Find(entry.offer).HasGift) &&
            !Saved.loginOfferCooldowns.Exists(record => record.offer == entry.offer && record.cooldownUntil > now));
        if (next == null)
            return;

        Saved.loginGlobalCooldownUntil = now.AddHours(rules.globalCooldownHours);
        Saved.loginOfferCooldowns.RemoveAll(record => record.offer == next.offer);
        Saved.loginOfferCooldowns.Add(new(next.offer, now.AddHours(rules.perOfferCooldownHours)));
        Queue(next.offer);
        storage.SaveSoon();
    }

    private void Queue(OfferKeyReference offer)
    {
        if (!Saved.pendingOffers.Contains(offer))
            Saved.pendingOffers.Add(offer);
    }
}
