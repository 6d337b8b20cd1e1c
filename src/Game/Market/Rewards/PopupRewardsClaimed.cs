using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>
/// Shows the player's rewards. After a tap, currencies fly to their counters, which rise when the first coin lands; then the
/// rest is given and the popup closes. Whoever taps once more doesn't wait for the coins. A single currency needs no tap at all.
/// </summary>
public sealed class PopupRewardsClaimed : IPopup, IOnDemand
{
    private const int MostInThreeColumns = 6;
    private const float HeadRoom = 24; // for what rare cards wear
    private const float NameHeight = 76; // two lines below a cell
    private const float SmallestScale = 0.7f; // longer lists are scrolled
    private const float RoomForCounters = Screen.Width - 80;
    private const float SecondsBetweenCells = 0.05f;
    private const float SecondsOfDoubleTap = 0.5f;

    private static readonly Color Night = Color.Parse("#2A1230D8");
    private static readonly Color Violet = Color.Parse("#D9A8F540");

    private readonly List<Cell> _cells = [];
    private ScrollView _list;
    private Column _contents;
    private Row _counters;
    private PointerArea _tapArea;
    private Label _keptInfo;
    private LocalizedRichText _tapToContinue;
    private RewardManager _rewardManager;
    private IRewardCard[] _cards;
    private List<PendingReward> _rewardsToClaim = [];
    private bool _playCurrencyOnShow;
    private double _cameAt;
    private double? _claimedAt;
    private Task _currencyClaim;

    /// <summary>Raised each time such a popup has closed.</summary>
    public static event Action OnClosed
    {
        add => GameLoop.Current.Shared<Closings>().Closed += value;
        remove => GameLoop.Current.Shared<Closings>().Closed -= value;
    }

    /// <summary>How often that has happened since the start of the game.</summary>
    public static int CloseCount => GameLoop.Current.Shared<Closings>().Count;

    protected internal override IReadOnlyList<Enum> Spotlights => [.. Flying.Select(cell => (Enum)cell.Currency)];

    protected override Action WayBack => OnClaim;

    protected override bool ClosesAnywhere => true;

    protected override AudioType ShowSound => AudioType.RewardPopOut;

    private bool GoesByItself => _cells is [{ Promise.isKept: false, Currency: not CurrencyType.Undefined }];

    private IEnumerable<Cell> Flying => _cells.Where(cell => cell.Promise != null && cell.Currency != CurrencyType.Undefined);

    public static SceneObject Template() => Ui.Overlay<PopupRewardsClaimed>(popup =>
    [
        Ui.Area(
            Ui.Rays(2700, Violet).CentreAt(540, 930),
            (popup._list = Ui.Scroll(popup._contents = Ui.Column(70))).At(left: 0, top: 500, right: 0, bottom: 430),
            Ui.Ribbon(Ui.Label(rewards, 84)).CentreAt(540, 410),
            (popup._keptInfo = Ui.Label(rewards_kept_info, 40)).CentreAt(540, 285),
            (popup._counters = Ui.Row(60)).At(top: 150),
            (popup._tapToContinue = Ui.Label(tap_to_continue, 64)).Width(900).CentreAt(540, 1580)).Also(popup._tapArea = new Veil { Color = Night }),
    ]);

    public void Construct(RewardManager rewardManager, IEnumerable<IRewardCard> cards) => (_rewardManager, _cards) = (rewardManager, [.. cards]);

    /// <param name="rewardsToClaim">Given at the end, whether they are shown or not.</param>
    /// <param name="playCurrencyOnShow">Lets currencies fly without a tap.</param>
    internal void Setup(IReadOnlyList<RewardData> displayRewards, List<PendingReward> rewardsToClaim, bool playCurrencyOnShow)
    {
        (_rewardsToClaim, _playCurrencyOnShow, _claimedAt, _currencyClaim) = (rewardsToClaim, playCurrencyOnShow, null, null);
        _keptInfo.Object.Active = rewardsToClaim.Exists(promise => promise.isKept);
        _cells.Clear();
        _contents.Object.DestroyChildren();
        _counters.Object.DestroyChildren();

        displayRewards = RewardManager.MergeAlike(displayRewards);
        var counts = displayRewards.Where(HasOwnCard).CountBy(reward => reward).ToDictionary();
        displayRewards = [.. counts.Keys, .. displayRewards.Where(reward => !HasOwnCard(reward))];
        var isSmall = displayRewards.Count > MostInThreeColumns;
        var unshown = rewardsToClaim.ToList();
        AddCells(reward => reward.type == RewardType.Cards, isSmall ? 36 : 48, reward =>
        {
            var card = Ui.RewardCard();
            return (Ui.Scaled(isSmall ? 0.9f : 1.09f, card), () => card.SetReward(reward, isOwned: rewardsToClaim.Count == 0));
        });
        foreach (var card in _cards)
            AddCells(reward => reward.type == card.Kind, isSmall ? 20 : 60, reward => card.Create(reward, counts[reward]));
        AddCells(reward => reward.type != RewardType.Cards && !HasOwnCard(reward), NameHeight + 16, reward =>
        {
            var cell = Ui.RewardCell(isSmall ? 180 : 213);
            var style = TextStyle.Label with { Size = isSmall ? 32 : 36, Stand = TextStand.Top, Wrap = true, LineSpacing = 0.85f };
            var name = Ui.Label(_rewardManager.GetTitle(reward), style).Height(NameHeight).At(left: -40, right: -40, bottom: -NameHeight - 4);
            return (cell.With(name), () => _rewardManager.Show(cell, reward));
        });
        AddMissingCounters();

        bool HasOwnCard(RewardData reward) => _cards.Any(card => card.Kind == reward.type);

        void AddCells(Func<RewardData, bool> isOfKind, float spacing, Func<RewardData, (SceneObject View, Action Fill)> create)
        {
            var rewards = displayRewards.Where(isOfKind).ToList();
            if (rewards.Count == 0)
                return;

            var grid = Ui.Grid(Math.Min(rewards.Count, isSmall ? 4 : 3), spacing);
            _contents.With(grid);
            foreach (var reward in rewards)
            {
                var promise = unshown.Find(promise => promise.reward == reward.ToText());
                unshown.Remove(promise);
                var (view, fill) = create(reward);
                grid.With(view);
                fill();
                _cells.Add(new(view, reward, promise));
            }
        }
    }

    protected override void OnInit()
    {
        _tapArea.Clicked += OnTapped;
        _list.Clicked += OnTapped;
    }

    protected override void OnBeforeShow()
    {
        _cameAt = Loop.Time.UnscaledSeconds;
        _tapToContinue.Alpha = GoesByItself ? 0 : 1;
        _tapToContinue.Transform.DOBreath(0.06f, 0.8f).Unscaled();
        FitCounters();

        // A list that isn't full is centred, and one that is a little too long shrinks.
        var foot = _cells.Exists(cell => cell.View.Get<RewardCell>() != null) ? NameHeight : 0;
        _contents.Padding = new(0, HeadRoom, 0, foot);
        _contents.ArrangeNow();
        var scale = Math.Clamp(_list.Rect.Height / _contents.Rect.Height, SmallestScale, 1);
        _contents.Transform.LocalScale = new(scale);
        _contents.Padding = new(0, HeadRoom + MathF.Max(0, _list.Rect.Height / scale - _contents.Rect.Height) / 2, 0, foot);
        _list.NormalizedPosition = new(0, 1);

        for (var i = 0; i < _cells.Count; i++)
        {
            var place = _cells[i].View.Transform;
            var size = place.LocalScale;
            place.LocalScale = Vector2.Zero;
            place.ScaleTo(size, 0.3f).Ease(Ease.OutBack).Delay(0.1f + i * SecondsBetweenCells).Unscaled();
        }
    }

    protected override void OnShow()
    {
        if (_playCurrencyOnShow)
            _currencyClaim ??= ClaimCurrencies();
        if (GoesByItself && _claimedAt == null)
            OnClaim();
    }

    protected override void OnHide()
    {
        _currencyClaim = null;
        foreach (var flight in Object.FindAll<CoinParticleController>())
            flight.Object.Destroy();
        var closings = Loop.Shared<Closings>();
        closings.Count++;
        closings.Closed?.Invoke();
    }

    // The second click of the double click that brought it would close it before anything is seen.
    private void OnTapped()
    {
        if (!Loop.Pointer.IsAnswered || Loop.Time.UnscaledSeconds > _cameAt + SecondsOfDoubleTap)
            OnClaim();
    }

    private void OnClaim()
    {
        var now = Loop.Time.UnscaledSeconds;
        if (_claimedAt == null)
        {
            _claimedAt = now;
            _tapToContinue.FadeTo(0, 0.2f).Unscaled(); // it was heard
            Claim().Forget();
        }
        else if (now > _claimedAt + SecondsOfDoubleTap)
            Finish();
    }

    private async Task Claim()
    {
        var claim = _currencyClaim ??= ClaimCurrencies();
        try
        {
            await claim;
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            TobLogger.Exception(fault, "Coins couldn't fly");
        }

        if (claim == _currencyClaim) // or others are shown by now
            Finish();
    }

    private void Finish()
    {
        _rewardManager.Grant(_rewardsToClaim);
        Hide();
    }

    private Task ClaimCurrencies()
    {
        AddMissingCounters(); // one that was there may have gone meanwhile
        FitCounters();
        return this.FlyToCounters(_rewardManager, Flying.Select(cell => (cell.View.Get<RewardCell>(), cell.Promise)));
    }

    /// <summary>The popup adds the counters that are missing in its scene.</summary>
    private void AddMissingCounters()
    {
        foreach (var currency in Flying.Select(cell => cell.Currency).Distinct())
        {
            if (FindCounter(currency) == null)
                _counters.With(Ui.CurrencyLabel(currency, hasShop: false));
        }
    }

    /// <summary>Many counters, or large amounts, need more room than the screen has.</summary>
    private void FitCounters()
    {
        _counters.ArrangeNow();
        _counters.Transform.LocalScale = new(MathF.Min(1, RoomForCounters / _counters.Rect.Width));
    }

    private CurrencyLabel FindCounter(CurrencyType currency) =>
        _counters.Object.FindAll<CurrencyLabel>().Find(label => label.CurrencyType == currency)
        ?? CurrencyLabel.Find(Loop.Scene, currency);

    /// <param name="Promise">Null for what is only shown.</param>
    private sealed record Cell(SceneObject View, RewardData Reward, PendingReward Promise)
    {
        public CurrencyType Currency => Reward.currency.currency.type;
    }

    private sealed class Closings
    {
        public int Count;
        public Action Closed;
    }
}
