using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells skip-its during a battle, which is paused meanwhile.</summary>
public sealed class NeedMoreSkipItPopup : IPopup
{
    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.SkipIts];

    protected override bool PausesGame => true;

    public static SceneObject Template() => Ui.Popup<NeedMoreSkipItPopup>(_ =>
    [
        Ui.Title(shop_skip_its),
        Ui.Sentence(skip_its_info, 36),
        Ui.Grid(2, 24, [.. ShopSettings.OfTheGame.SkipIts.Select(package =>
            ShopPackageView.Template(package, nameof(NeedMoreSkipItPopup), width: 392).Object)]),
    ]);

    public void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<ShowNeedMoreSkipItPopupSignal>(_ => Show());
        signalBus.Subscribe<InfiniteSkipItsActivatedSignal>(OnInfiniteActivated);
    }

    private void OnInfiniteActivated(InfiniteSkipItsActivatedSignal _)
    {
        if (Shown)
            Hide();
    }
}

/// <summary>Opens it from the counter of skip-its. Once they are unlimited, a tap there only says what they are for.</summary>
public sealed class NeedMoreSkipItButton : BaseButton
{
    private SignalBus _signalBus;
    private SkipItsManager _skipItsManager;

    public void Construct(SignalBus signalBus, SkipItsManager skipItsManager) => (_signalBus, _skipItsManager) = (signalBus, skipItsManager);

    protected override void OnCreated()
    {
        Enabled = !_skipItsManager.HasInfinite();
        _signalBus.Subscribe<InfiniteSkipItsActivatedSignal>(_ => Enabled = false);
        Clicked += () => _signalBus.Fire(new ShowNeedMoreSkipItPopupSignal());
    }
}

public readonly record struct ShowNeedMoreSkipItPopupSignal;
