namespace Sproutmere;

/// <summary>
/// Decides which offers show themselves after a level and at the start of the game, and which stand beside the map. They wait in a
/// queue, also over the end of the game, until the menu has time for them.
/// </summary>
public sealed class OfferManager(
    OfferManagerSettings settings, IEnumerable<IScheduledOffer> offers, ShopBundleOffersSectionManager bundles,
    ChapterManager chapterManager, IStorage storage, Clock clock, SignalBus signalBus) : IInitializable
{
    private readonly Dictionary<OfferKeyReference, IScheduledOffer> _offers = offers.Concat(bundles.Offers).ToDictionary(offer => offer.Key);

    private OfferManagerStorage Saved => storage.Data.shop.offerManager;

    public void Initialize()
    {
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);
        signalBus.Subscribe<PlayerLoginSignal>(OnPlayerLogin);
    }

    /// <summary>Shows the next offer that waits. Those that are gone meanwhile are forgotten.</summary>
    /// <returns>Whether there was one.</returns>
    public bool ShowNext()
    {
        while (Saved.pendingOffers.Count > 0)
        {
            var offer = Saved.pendingOffers[0];
            Saved.pendingOffers.RemoveAt(0);
            storage.Save(true);
            if (!IsAvailable(offer))
                continue;

            _offers[offer].ShowPopup();
            return true;
        }

        return false;
    }

    /// <summary>Whether an offer stands beside the map now.</summary>
    public bool IsInMenu(OfferKeyReference offer)
    {
        var level = chapterManager.EndlessLevelIndex;
        var rule = settings.menuSettings.rules.FirstOrDefault(rule => level >= rule.minLevel && level <= rule.maxLevel);
        return rule != null && rule.slots.Index().Any(slot => slot.Item.Contains(offer) && Choose(slot.Item, slot.Index) == offer);
    }

    private bool IsAvailable(OfferKeyReference offer) => _offers.TryGetValue(offer, out var found) && found.IsAvailable;

    // Places with the same offers start at different ones.
    private OfferKeyReference? Choose(IReadOnlyList<OfferKeyReference> candidates, int slot)
    {
        var available = candidates.Where(IsAvailable).ToArray();
        if (available.Length == 0)
            return null;

        var cycle = settings.menuSettings.cycleSeconds;
        var turn = cycle > 0 ? (long)((clock.UtcNow - DateTime.UnixEpoch).TotalSeconds / cycle) + slot : 0;
        return available[turn % available.Length];
    }

    private void OnStageEnded(StageEndedSignal end)
    {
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
                    Queue(entry.offer);
                    hasQueued = true;
                }
            }
        }

        storage.Save(true);
    }

    private void OnPlayerLogin(PlayerLoginSignal login)
    {
        var (rules, now) = (settings.loginOffers, clock.UtcNow);
        ForgetFuture(now);
        if (login.LastLoginTime == default || Saved.loginGlobalCooldownUntil > now)
            return;

        var next = rules.offers.FirstOrDefault(entry =>
            IsAvailable(entry.offer) && (!entry.requireFreeChainOffer || _offers[entry.offer].HasGift) &&
            !Saved.loginOfferCooldowns.Exists(record => record.offer == entry.offer && record.cooldownUntil > now));
        if (next == null)
            return;

        Saved.loginGlobalCooldownUntil = now.AddHours(rules.globalCooldownHours);
        Saved.loginOfferCooldowns.RemoveAll(record => record.offer == next.offer);
        Saved.loginOfferCooldowns.Add(new(next.offer, now.AddHours(rules.perOfferCooldownHours)));
        Queue(next.offer);
        storage.Save(true);
    }

    private void Queue(OfferKeyReference offer)
    {
        if (!Saved.pendingOffers.Contains(offer))
            Saved.pendingOffers.Add(offer);
    }

    // A clock that was ahead must not bury the offers, nor bring them twice.
    private void ForgetFuture(DateTime now)
    {
        var (saved, rules) = (Saved, settings.loginOffers);
        saved.loginGlobalCooldownUntil = Earlier(saved.loginGlobalCooldownUntil, now.AddHours(rules.globalCooldownHours));
        for (var i = 0; i < saved.loginOfferCooldowns.Count; i++)
        {
            var (offer, until) = saved.loginOfferCooldowns[i];
            saved.loginOfferCooldowns[i] = new(offer, Earlier(until, now.AddHours(rules.perOfferCooldownHours)));
        }

        static DateTime Earlier(DateTime one, DateTime other) => one < other ? one : other;
    }
}
