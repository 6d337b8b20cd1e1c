using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Does something for an ad: <c>button.SetSource("revive_popup").SetOnResolved(OnAdSeen)</c>.
/// It requests the ad and tells the player if something goes wrong.
/// </summary>
public sealed class RewardedAdButton : CostlyButton
{
    internal RewardedAdCostVisual CostVisual;
    private Advertisement _advertisement;
    private Action<bool> _onResolved;
    private Action _onClick;
    private Func<string> _precondition;
    private Func<bool> _directResolveCondition;
    private Action _directResolveAction;
    private string _unitId;
    private string _source;
    private int _maxUsage = -1; // without a limit
    private int _usedCount;

    public void Construct(Advertisement advertisement) => _advertisement = advertisement;

    /// <param name="value">One of <see cref="RewardedAdUnits"/>.</param>
    public RewardedAdButton SetUnitId(string value)
    {
        _unitId = CostVisual.Ad = value;
        return this;
    }

    /// <param name="value">Where in the game the button is. Not needed if the unit makes it clear.</param>
    public RewardedAdButton SetSource(string value)
    {
        _source = value;
        return this;
    }

    /// <summary>How often it may be used. The button shows how many times are left.</summary>
    public RewardedAdButton SetMaxUsage(int max)
    {
        _maxUsage = Math.Max(0, max);
        return UpdateVisuals();
    }

    /// <summary>The button doesn't count uses itself.</summary>
    public RewardedAdButton SetUsedCount(int usedCount)
    {
        _usedCount = Math.Max(0, usedCount);
        return UpdateVisuals();
    }

    /// <param name="precondition">Returns why the button can't be used now, or null.</param>
    public RewardedAdButton SetPrecondition(Func<string> precondition)
    {
        _precondition = precondition;
        return this;
    }

    /// <param name="onResolved">Called with whether the player earned the reward.</param>
    public RewardedAdButton SetOnResolved(Action<bool> onResolved)
    {
        _onResolved = onResolved;
        return this;
    }

    /// <param name="onClicked">Runs before the ad is requested.</param>
    public RewardedAdButton SetOnClick(Action onClicked)
    {
        _onClick = onClicked;
        return this;
    }

    /// <summary>While the condition is true, the action runs instead of an ad.</summary>
    public RewardedAdButton SetDirectResolve(Func<bool> condition, Action action)
    {
        (_directResolveCondition, _directResolveAction) = (condition, action);
        return this;
    }

    public bool IsLimitReached() => _maxUsage >= 0 && _usedCount >= _maxUsage;

    public bool HasLimit() => _maxUsage > 0;

    /// <summary>The look of a button that is of no use now.</summary>
    public void SetGreyscale(bool state)
    {
        IsGrey = state;
        CostVisual.SetIconDimmed(state);
    }

    protected override void OnCreated() => Clicked += OnClick;

    private void OnClick()
    {
        if (_precondition?.Invoke() is { } reason)
        {
            Toast.Show(reason);
        }
        else if (_directResolveCondition?.Invoke() == true)
        {
            _onClick?.Invoke();
            _directResolveAction?.Invoke();
        }
        else if (IsLimitReached())
        {
            Toast.Show(LocalizationService.Get(limit_reached));
        }
        else
        {
            _onClick?.Invoke();
            _advertisement.ShowRewarded(_unitId, _source ?? _unitId, Resolve);
        }
    }

    private RewardedAdButton UpdateVisuals()
    {
        if (HasLimit())
            CostVisual.Refresh(IsLimitReached(), $"0/{_maxUsage}", $"{_maxUsage - _usedCount}/{_maxUsage}");
        return this;
    }

    private void Resolve(bool isSuccess, string message)
    {
        _onResolved?.Invoke(isSuccess);
        if (!isSuccess)
            Toast.Show(message);
    }
}

partial class Ui
{
    /// <summary>A button with a word and, below it, its cost: an ad or a skip-it, with the number of uses left.</summary>
    /// <param name="unitId">One of <see cref="RewardedAdUnits"/>.</param>
    public static RewardedAdButton AdButton(LocalizationKey word, string unitId, ButtonColor color = ButtonColor.Green)
    {
        var cost = AdCost();
        return AdButton(unitId, cost, color, Column(-4, Label(word, 48), cost).At(24, 12, 24, 18));
    }

    /// <summary>The same on one line: a sign and a word.</summary>
    public static RewardedAdButton AdLineButton(LocalizationKey word, string unitId, ButtonColor color = ButtonColor.Green)
    {
        var sign = AdSign(84);
        return AdButton(unitId, sign, color, Signed(sign, Label(word, 48)));
    }

    /// <summary>The round arrow beside its price: other cards, other perks.</summary>
    public static RewardedAdButton AdRerollButton(string unitId)
    {
        var cost = AdCost(66);
        return AdButton(unitId, cost, ButtonColor.Blue, Row(20, Image("icons/reroll").Size(84), cost).At(16, 0, 16, FaceRise));
    }

    /// <summary>A small speech bubble with the sign on its corner.</summary>
    public static RewardedAdButton AdBubble(string unitId, SceneObject content)
    {
        var sign = AdSign();
        return Press(new RewardedAdButton { CostVisual = sign }.SetUnitId(unitId), "icons/ui/bubble",
            Image("icons/ui/bubble-tail").At(right: 26, bottom: -41), content, sign.At(top: -34, right: -30));
    }

    /// <summary>The same with a face of its own, on which the cost stands somewhere.</summary>
    public static RewardedAdButton AdButton(string unitId, RewardedAdCostVisual cost, ButtonColor color, SceneObject face) =>
        Press(new RewardedAdButton { CostVisual = cost }.SetUnitId(unitId), color, face);
}
