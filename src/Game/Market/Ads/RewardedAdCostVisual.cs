using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Shows the cost of something that can be had for an ad: the ad, or a skip-it if the player has one.</summary>
public sealed class RewardedAdCostVisual : Component
{
    private const float BlockedIconAlpha = 0.5f;

    internal Image Icon;
    internal Label Text; // may be missing
    internal readonly RewardedAdSuggestedSender Sender = new();
    private SignalBus _signalBus;
    private CurrencyManager _currencyManager;
    private bool _isBlocked;
    private bool _isDimmed;
    private string _blockedText;
    private string _adTextOverride;

    /// <summary>What reports call the ad. Without it they don't hear that it was offered.</summary>
    public string Ad { set => Sender.Ad = value; }

    public void Construct(SignalBus signalBus, CurrencyManager currencyManager)
    {
        _signalBus = signalBus;
        _currencyManager = currencyManager;
    }

    /// <param name="adTextOverride">Takes the place of "free".</param>
    public void Refresh(bool isBlocked, string blockedText, string adTextOverride)
    {
        (_isBlocked, _blockedText, _adTextOverride) = (isBlocked, blockedText, adTextOverride);
        Refresh();
    }

    public void Refresh()
    {
        if (_currencyManager == null)
            return; // it will be shown when the screen is

        var hasSkipIt = !_isBlocked && _currencyManager.Has(CurrencyType.SkipIts, 1);
        Icon.Picture = hasSkipIt ? Ui.IconOf(CurrencyType.SkipIts) : Art.Get("icons/ad");
        Sender.Enabled = !_isBlocked && !_isDimmed;
        Icon.Alpha = Sender.Enabled ? 1 : BlockedIconAlpha;
        Text?.Text = _isBlocked
            ? _blockedText ?? ""
            : _adTextOverride ?? (hasSkipIt && !_currencyManager.IsUnlimited(CurrencyType.SkipIts) ? "1" : LocalizationService.Get(free));
    }

    public void SetIconDimmed(bool dimmed)
    {
        _isDimmed = dimmed;
        Refresh();
    }

    protected override void OnEnabled()
    {
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Subscribe<InfiniteSkipItsActivatedSignal>(OnInfiniteActivated);
        Refresh();
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Unsubscribe<InfiniteSkipItsActivatedSignal>(OnInfiniteActivated);
    }

    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (signal.type == CurrencyType.SkipIts)
            Refresh();
    }

    private void OnInfiniteActivated(InfiniteSkipItsActivatedSignal _) => Refresh();
}

partial class Ui
{
    /// <summary>A pill with the sign of an ad or a skip-it, and the number of uses left.</summary>
    public static RewardedAdCostVisual AdCost(float height = 50) => View<RewardedAdCostVisual>(cost =>
    {
        cost.Text = Pill("icons/ad", Label(""), height);
        cost.Icon = SignOf(cost.Text);
        return cost.Text.Also(cost.Sender);
    });

    /// <summary>The same without words.</summary>
    public static RewardedAdCostVisual AdSign(float size = 68) => View<RewardedAdCostVisual>(cost =>
        (cost.Icon = Image("icons/ad")).Size(size).Also(cost.Sender));
}
