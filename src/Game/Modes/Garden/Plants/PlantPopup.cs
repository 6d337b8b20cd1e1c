using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Asks whether the player wants to plant something in a vase. The seed flies there when the popup is closed.</summary>
public sealed class PlantPopup : IPopup, IOnDemand
{
    private readonly RarityTag _rarity = Ui.RarityTag(270);
    private readonly Label _growthDurationText = Ui.Label("");
    private readonly Label _seedCostText = Ui.Label("");
    private SeedHeroes _heroes;
    private SeedManager _seeds;
    private GardenSettings _settings;
    private GardenTutorialService _tutorial;
    private VasePortrait _vase;
    private VaseSlot _slot;
    private int _seedCost;
    private bool _hasHero;

    public BaseButton PlantButton { get; } = Ui.CostlyButton(Ui.Label(plant_now, 48));

    protected internal override IReadOnlyList<Enum> Spotlights => [GardenSupply.Seeds];

    public static SceneObject Template() => Ui.Popup<PlantPopup>(popup =>
    [
        Ui.Title(plant_seed_title),
        popup._vase = VasePortrait.Template(520, popup._rarity.At(bottom: 14)),
        Ui.Row(20, Align.Stretch,
            Ui.Fact("icons/clock", grows_for, popup._growthDurationText),
            Ui.Fact("icons/garden/seedling", costs_seeds, popup._seedCostText)),
        popup.PlantButton,
    ]);

    public void Construct(SeedHeroes heroes, SeedManager seeds, GardenSettings settings, GardenTutorialService tutorial) =>
        (_heroes, _seeds, _settings, _tutorial) = (heroes, seeds, settings, tutorial);

    public void Show(VaseSlot slot)
    {
        var (row, isForTutorial) = (_settings.Plants.GetData(slot.Rarity), _tutorial.ShouldOverrideFirstPlant());
        _slot = slot;
        _vase.Rarity = _rarity.Rarity = slot.Rarity;
        _hasHero = _heroes.HasUnlockedHeroCandidate(slot.Rarity);
        _seedCost = isForTutorial ? 0 : row.seedCost;
        _seedCostText.Text = $"{_seedCost}";
        _growthDurationText.Text = isForTutorial
            ? LocalizationService.Get(duration_m, GardenTutorialService.TutorialGrowthDurationMinutes)
            : LocalizationService.Get(duration_h, row.growthDurationHours);
        Show();
    }

    protected override void OnInit()
    {
        PlantButton.ClickSound = CloseButton.ClickSound = AudioType.TouchFieldGarden;
        PlantButton.Clicked += Plant;
    }

    // Seeds may grow while the player thinks.
    protected override void OnUpdate()
    {
        var canPlant = _hasHero && _seeds.CurrentSeed >= _seedCost;
        if (PlantButton.IsGrey == canPlant)
            PlantButton.IsGrey = !canPlant;
    }

    private void Plant()
    {
        if (PlantButton.IsGrey)
        {
            Toast.Show(LocalizationService.Get(_hasHero ? not_enough_seed_toast : no_unlocked_hero_available));
            return;
        }

        _slot.PlantFrom(_vase.Object.ScreenBox.Centre);
        Hide();
    }
}
