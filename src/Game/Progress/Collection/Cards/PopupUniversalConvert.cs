using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Turns wild cards into as many cards of a hero as the next level still needs.</summary>
public sealed class PopupUniversalConvert : IPopup
{
    private readonly TroopsSoldierView _soldierView = Ui.CollectionCard<TroopsSoldierView>();
    private Image _universalCardIcon;
    private Label _universalCardAmountText;
    private Label _descriptionText;
    private PriceButton _applyButton;
    private CardManager _cardManager;
    private SoldierManager _soldierManager;
    private SoldierInfo _soldierInfo;
    private int _requiredAmount;

    /// <summary>For lessons that point at it.</summary>
    internal BaseButton ApplyButton => _applyButton;

    public static SceneObject Template() => Ui.Popup<PopupUniversalConvert>(popup =>
    [
        Ui.Title(wild_card_title),
        Ui.Row(44,
            (popup._universalCardIcon = Ui.Image("icons/card/universal-common")).Size(310)
                .With((popup._universalCardAmountText = Ui.Label("", 64)).At(right: 30, bottom: 24)),
            Ui.Image("icons/arrow-right").Size(110),
            popup._soldierView),
        popup._descriptionText = Ui.Sentence("", 36),
        popup._applyButton = Ui.PriceButton(swap_offers),
    ]);

    public void Construct(CardManager cardManager, SoldierManager soldierManager, SignalBus signalBus)
    {
        (_cardManager, _soldierManager) = (cardManager, soldierManager);
        signalBus.Subscribe<OpenUniversalCardPopupSignal>(OnOpenUniversalCard);
    }

    protected override void OnInit() => _applyButton.Clicked += OnApply;

    private void OnOpenUniversalCard(OpenUniversalCardPopupSignal signal)
    {
        _soldierInfo = signal.info;
        var owned = _cardManager.GetUniversal(CardType.Soldier, _soldierInfo.rarity);
        var missing = _soldierManager.GetCurrentUpgradeCost(_soldierInfo.type).cardCost - _cardManager.Get(_soldierInfo.type);
        _requiredAmount = Math.Min(owned, Math.Max(1, missing));

        _universalCardIcon.Picture = _universalCardIcon.Picture.Of(_soldierInfo.rarity);
        _universalCardAmountText.Text = $"x{_requiredAmount}";
        _applyButton.SetPrice(_universalCardIcon.Picture, $"{_requiredAmount}/{owned}");
        _descriptionText.Text = LocalizationService.Get(wild_card_description, _requiredAmount);
        _soldierView.SetType(_soldierInfo.type);
        _soldierView.SetPreviewAddedAmount(_requiredAmount);
        Show();
    }

    private void OnApply()
    {
        _soldierView.ClearPreview(); // the cards come now
        _cardManager.TryConvertUniversal(_soldierInfo, _requiredAmount);
        Hide();
    }
}
