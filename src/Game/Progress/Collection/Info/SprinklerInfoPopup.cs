using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Everything about a sprinkler.</summary>
public sealed class SprinklerInfoPopup() : InfoPopup<SprinklerType, SprinklerInfo, SprinksSprinklerView>(
    sprinkler_locked_info,
    new(Ui.StatRow(), StatType.Attack, "attack", attack),
    new(Ui.StatRow(), StatType.RotationSpeed, "rotation-speed", rotation_speed),
    new(Ui.StatRow(), StatType.WaterAmount, "water", water_amount))
{
    private Label _textSkill;
    private SprinklerManager _sprinklerManager;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Tool];
    protected override RosterManager<SprinklerType, SprinklerInfo> Manager => _sprinklerManager;
    protected override SprinklerType Type => Info.type;
    protected override LocalizationKey NotThereYet => not_unlocked_yet;

    public static SceneObject Template() => Ui.Popup<SprinklerInfoPopup>(popup =>
    {
        popup._textSkill = Ui.Words("", 34).On("ui/panel-inset", new(40, 34, 40, 34)).Height(220);
        return popup.Build("blue", null, popup._textSkill, statHeight: 106);
    });

    public void Construct(SprinklerManager sprinklerManager, SignalBus signalBus)
    {
        _sprinklerManager = sprinklerManager;
        signalBus.Subscribe<ShowSprinklerInfoPopupSignal>(signal => Show(signal.Info, signal.OnHide));
    }

    protected override void Refresh()
    {
        var values = (Info.skillStats ?? []).Select(stat => (object)Describe(stat));
        _textSkill.Text = LocalizationService.Get(Info.skillDescriptionKey, [.. values]);
    }

    protected override void Choose() => SignalBus.Fire(new SprinklerChosenSignal(Type));
}

/// <summary>The player wants to put a sprinkler into the deck.</summary>
public readonly record struct SprinklerChosenSignal(SprinklerType Type);
