using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>The crates with the harvest, and the animal that eats it.</summary>
public sealed class FarmFeedPopup : IPopup, IOnDemand
{
    private const float EatDuration = 1.5f;

    private readonly FarmCreatureView _creature = FarmCreatureView.Template();
    private readonly FarmFeedFlight _flight = FarmFeedFlight.Template();
    private readonly Outcome _meal = new();
    private readonly List<FarmFeedItemView> _items = [];
    private Grid _crates;
    private FarmManager _farmManager;
    private FarmInventoryManager _inventory;
    private FarmSettings _settings;

    protected override string ScreenName => "farm_feed";

    public static SceneObject Template() => Ui.Popup<FarmFeedPopup>(popup =>
    [
        Ui.Title(feed),
        Ui.Area(
            Ui.Image("board/farm-meadow"),
            Ui.Image("board/farm-trough").CentreAt(166, 476),
            popup._creature.CentreAt(470, 470),
            FarmSeasonPassXpLabel.Template().At(left: 24, top: 30)).Also(new Clip { Corner = 28 }).Height(540),
        popup._crates = Ui.Grid(4, 16),
        popup._flight.Free().Also(popup._meal),
    ]);

    public void Construct(FarmManager farmManager, FarmInventoryManager inventory, FarmSettings settings) =>
        (_farmManager, _inventory, _settings) = (farmManager, inventory, settings);

    protected override void OnInit()
    {
        foreach (var plant in _settings.Plants)
        {
            var item = FarmFeedItemView.Template(plant);
            item.FeedRequested += Feed;
            _items.Add(item);
            _crates.With(item);
        }
    }

    protected override void OnEnabled() => _inventory.InventoryChanged += Refresh;

    protected override void OnBeforeShow()
    {
        _creature.Show(_farmManager.Storage.creature.animalIndex);
        Refresh();
    }

    protected override void OnDisabled() => _inventory.InventoryChanged -= Refresh;

    private void Feed(FarmFeedItemView item)
    {
        if (_meal.IsExpected || !_inventory.CanFeed(item.Plant.Id))
            return;

        var meal = this.Sequence().Unscaled()
            .Append(_flight.Launch(item.Plant.Icon, item.FlightOrigin, _creature.Mouth))
            .Append(() =>
            {
                AudioManager.Instance.PlaySound(AudioType.FarmFeed, dontDuplicate: true, loop: true);
                _creature.Eat();
            })
            .Wait(EatDuration)
            .Then(_meal.Come);
        _meal.Expect(() =>
        {
            meal.Kill();
            AudioManager.Instance.StopSound(AudioType.FarmFeed);
            _creature.ShowNext();
            _farmManager.Storage.creature.animalIndex = _creature.Index;
            _inventory.Feed(item.Plant.Id);
        });
        Refresh();
    }

    private void Refresh()
    {
        foreach (var item in _items)
            item.UpdateView(_inventory.GetState(item.Plant.Id), canFeed: !_meal.IsExpected);
    }
}
