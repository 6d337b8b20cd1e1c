using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Gives a plant water or spray. Once the uses of the day are spent, an ad takes its place.</summary>
public sealed class CareButton : Component
{
    private readonly LocalizedRichText _word;
    private readonly BaseButton _button;
    private readonly RewardedAdButton _adButton;
    private readonly PlantNeedType _needType;
    private NeedManager _needs;
    private NeedUsageState? _shown;

    private CareButton(PlantNeedType needType)
    {
        var icon = needType == PlantNeedType.Water ? "icons/garden/water" : "icons/garden/spray";
        _needType = needType;
        _word = Ui.Label(Name, 34);
        _button = Ui.IconButton(icon).Size(144, 128);
        var sign = Ui.AdSign(62);
        _adButton = Ui.AdButton(
            NeedView.UnitOf(needType), sign, ButtonColor.Green,
            Ui.Area(Ui.Image(icon).Size(92).At(bottom: 26), sign.At(top: -26, right: -24))).Size(144, 128);
    }

    /// <summary>The vase of the plant. Nobody watches an ad for care that it doesn't ask for.</summary>
    public VaseIndex VaseIndex
    {
        get;
        set
        {
            field = value;
            _adButton.SetSource($"{nameof(PotPopup)}_{value}_{_needType}");
        }
    }

    public event Action Clicked { add => _button.Clicked += value; remove => _button.Clicked -= value; }

    private LocalizationKey Name => _needType == PlantNeedType.Water ? garden_water : garden_spray;

    public static CareButton Template(PlantNeedType needType)
    {
        var care = new CareButton(needType);
        return Ui.Column(4, care._button, care._adButton, care._word).Object.Add(care);
    }

    public void Construct(NeedManager needs) => _needs = needs;

    protected override void OnCreated()
    {
        _button.ClickSound = _adButton.ClickSound = AudioType.TouchFieldGarden;
        _adButton.SetPrecondition(() => _needs.GetUnwantedReason(VaseIndex, _needType)).SetOnResolved(OnAdSeen);
    }

    protected override void OnUpdate()
    {
        var state = _needs.GetUsageState(_needType);
        if (_shown == state)
            return;

        _shown = state;
        _adButton.Object.Active = state.CanWatchRewardedToday;
        _button.Object.Active = !state.CanWatchRewardedToday;
        _button.IsGrey = state.TotalRemainingUses < 1;
        if (state.CanWatchRewardedToday)
            _word.SetKey(free_with_parameter).SetValues(state.rewardedRemainingUses, state.rewardedDailyLimit).SetText();
        else
            _word.SetKey(Name).SetValues().SetText();
    }

    private void OnAdSeen(bool isEarned)
    {
        if (isEarned && !_needs.TryGrantRewardedUse(_needType))
            Toast.Show(_needs.GetRewardedBlockedReason(_needType)); // a new day has begun meanwhile
    }
}
