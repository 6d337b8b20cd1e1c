using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>The hen beside the launcher, as long as the player has taken none of her packs.</summary>
public sealed class ChickenOfferButton : Component
{
    private readonly Label _word = Ui.Label("", new TextStyle { Size = 32, LineSpacing = 0.8f });
    private ChickenOfferManager _manager;
    private BaseButton _button;

    public static ChickenOfferButton Template() => Ui.View<ChickenOfferButton>(view => Ui.Area(view._button = Ui.SideButton("icons/chicken", view._word)).Size(129, 138));

    public void Construct(ChickenOfferManager manager) => _manager = manager;

    protected override void OnCreated()
    {
        _button.Clicked += _manager.ShowPopup;
        _manager.Purchased += Refresh;
        _word.Also(new LanguageListener(Refresh));
        _manager.GetRemainingTime(); // it runs from the first sight of the hen
        Refresh();
    }

    private void Refresh()
    {
        _word.Text = $"<color=#F0C908>{LocalizationService.Get(chick, CaseStyle.UpperCase)}</color><br>{LocalizationService.Get(offer, CaseStyle.UpperCase)}";
        _button.Object.Active = _manager.IsAvailable;
    }
}

/// <summary>Leads to the trail that feeds the barn with balls.</summary>
public sealed class PinballTrailMenuButton : MenuButton
{
    private PinballTrailManager _manager;
    private PinballManager _pinball;

    public PinballTrailMenuButton() : base("icons/offer/trail", trail) =>
        Button.With(Ui.Image("icons/pinball/ball").Size(52).At(left: -10, top: -10)); // the farm has a trail too

    protected override bool IsOffered => _manager.IsOffered && _manager.IsUnlocked && _pinball.IsUnlocked;
    protected override bool HasNews => _manager.HasGift;
    protected override float SecondsLeft => _manager.RemainingSeconds;

    public void Construct(PinballTrailManager manager, PinballManager pinball) => (_manager, _pinball) = (manager, pinball);

    protected override void Open() => Scene.Popup<PinballTrailPopup>().Show();
}
