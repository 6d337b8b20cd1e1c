namespace Sproutmere;

/// <summary>Shows before a purchase what a seed pack may contain, with amounts and chances.</summary>
public sealed class PopupPackDropInfo : IPopup
{
    private const int MostInView = 8;
    private const float RowHeight = 108;
    private const float Spacing = 20;

    private ChestManager _chestManager;
    private RewardManager _rewardManager;
    private SignalBus _signalBus;
    private Label _titleText;
    private ScrollView _list;
    private Column _contents;

    public static SceneObject Template() => Ui.Popup<PopupPackDropInfo>(popup =>
    [
        Ui.Title(popup._titleText = Ui.Label("", 60)),
        popup._list = Ui.Scroll(popup._contents = Ui.Column(Spacing, Align.Stretch)),
    ]);

    public void Construct(ChestManager chestManager, RewardManager rewardManager, SignalBus signalBus)
    {
        (_chestManager, _rewardManager, _signalBus) = (chestManager, rewardManager, signalBus);
        _signalBus.Subscribe<ShowPackDropInfoPopupSignal>(OnShowPackDropInfoSignal);
    }

    public void Setup(ChestSettings settings)
    {
        _titleText.Text = LocalizationService.Get(LocalizedRarity.GetLocalizedPackRarity(settings.rarity), CaseStyle.TitleCase);
        _contents.Object.DestroyChildren();
        var drops = _chestManager.CreateDropInfoModel(settings);
        foreach (var drop in drops)
            _contents.With(CreateRow(drop));
        _list.Height(drops.Count > MostInView
            ? (MostInView + 0.4f) * (RowHeight + Spacing) // the edge of the next one shows that the list scrolls
            : drops.Count * (RowHeight + Spacing) - Spacing);
    }

    private void OnShowPackDropInfoSignal(ShowPackDropInfoPopupSignal signal)
    {
        Setup(signal.Settings);
        Show();
    }

    private SceneObject CreateRow(DropInfoModel drop)
    {
        var cell = Ui.RewardCell(RowHeight);
        cell.Show(_rewardManager.GetIcon(drop.sample), "", drop.rarity);
        return Ui.TextRow(20,
            cell,
            Ui.Words($"{GetAmount(drop)} {GetDescription(drop)}", 34).Grow(),
            Ui.Label(Percent.Write(drop.dropChance, "0.##"), 44)).On("ui/panel", new(0, 0, 28, 0), cornerScale: 0.6f).Height(RowHeight);
    }

    // With "x", because many languages bend words after a plain number, and "1 Rare Heroes" is wrong.
    private string GetAmount(DropInfoModel drop) => drop.min == drop.max ? $"{drop.min}x" : $"{drop.min}-{drop.max}x";

    private string GetDescription(DropInfoModel drop) => drop.sample.type == RewardType.Currency
        ? _rewardManager.GetTitle(drop.sample)
        : LocalizationService.Get(LocalizedRarity.GetLocalizedCards(drop.kind, drop.rarity));
}

/// <summary>Asks for the contents of a seed pack.</summary>
public readonly record struct ShowPackDropInfoPopupSignal(ChestSettings Settings);
