using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Tells what grows in a vase, for how long and for how many seeds.</summary>
public sealed class VaseInfoPopUp : IPopup, IOnDemand
{
    private readonly RarityTag _rarity = Ui.RarityTag(246);
    private readonly Image _cards = Ui.Image("icons/card/pack-common");
    private readonly Label _cardAmountText = Ui.Label("", TextStyle.Label with { Size = 64, Align = TextAlign.Start });
    private readonly Label _cardRarityText = Ui.Words("", 38);
    private readonly Label _durationText = Ui.Label("");
    private readonly Label _costText = Ui.Label("");
    private VasePortrait _vase;
    private PlantManager _plants;
    private SeedHeroes _heroes;
    private GardenSettings _settings;

    public static SceneObject Template() => Ui.Popup<VaseInfoPopUp>(popup =>
    [
        Ui.Scaled(1.8f, popup._rarity).At(top: -50).Free(),
        popup._vase = VasePortrait.Template(440),
        Ui.TextRow(30,
            popup._cards.Size(124, 150),
            Ui.Column(-4, Align.Stretch, Ui.Words(gives_cards), popup._cardAmountText).Width(230),
            popup._cardRarityText.Grow()).On("ui/panel-inset", new(34, 14, 24, 14)).Height(190),
        Ui.Row(20, Align.Stretch,
            Ui.Fact("icons/clock", grows_for, popup._durationText),
            Ui.Fact("icons/garden/seedling", costs_seeds, popup._costText)),
    ]);

    public void Construct(PlantManager plants, SeedHeroes heroes, GardenSettings settings) =>
        (_plants, _heroes, _settings) = (plants, heroes, settings);

    public void Show(Rarity rarity)
    {
        var (row, heroes) = (_settings.Plants.GetData(rarity), _heroes.GetHeroCandidateRarity(rarity));
        _rarity.Rarity = _vase.Rarity = rarity;
        _cards.Picture = _cards.Picture.Of(heroes);
        _cardAmountText.Text = $"{_plants.GetGainCardAmount(rarity, 0)}-{_plants.GetGainCardAmount(rarity, 2)}";
        _cardRarityText.Text = LocalizationService.Get(
            hero_cards_with_parameter, LocalizationService.Get(LocalizedRarity.GetLocalizedRarity(heroes)));
        _durationText.Text = LocalizationService.Get(duration_h, row.growthDurationHours);
        _costText.Text = $"{row.seedCost}";
        Show();
    }
}
