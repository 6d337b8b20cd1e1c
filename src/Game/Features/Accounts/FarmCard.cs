using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What the player knows a farm by.</summary>
public sealed class FarmCard
{
    private const int MostHeroes = 3;
    private const float HeroHeight = 130;

    private readonly LocalizedRichText _name;
    private readonly Row _heroes = Ui.Row(4);
    private readonly Label _level = Ui.Label("", 54);
    private readonly Label _heroCount = Ui.Words("", 36);
    private readonly Label _gems = Ui.Words("", 36);
    private readonly Label _date = Ui.Label("", TextStyle.Sentence with { Size = 32, Align = TextAlign.Start, Wrap = false });
    private readonly SceneObject _riches;
    private readonly SceneObject _dateRow;

    /// <param name="button">What can be done with the farm.</param>
    public FarmCard(BaseButton button = null)
    {
        _riches = Ui.TextRow(10, Ui.Image("icons/cards").Size(56), _heroCount, Ui.Image("icons/gem").Size(56), _gems);
        _dateRow = Ui.TextRow(10, Ui.Image("icons/calendar").Size(50), _date);
        SceneObject[] parts =
        [
            _name = Ui.Sentence(new_farm, 34),
            _level,
            _heroes.Height(HeroHeight),
            _riches,
            _dateRow,
        ];
        var facts = Ui.Column(16, Align.Stretch, parts).Grow(); // so that the buttons of two cards stand in one line
        Face = Ui.Column(16, Align.Stretch, facts, button).On("ui/panel-inset", new(20, 22, 20, 28)).Grow();
    }

    public SceneObject Face { get; }

    /// <param name="place">Where the farm is.</param>
    public void Show(Data farm, LocalizationKey place, Clock clock)
    {
        _name.SetKey(farm.account.IsUnplayed ? new_farm : place).SetText();
        _level.Text = LocalizationService.Get(place_with_number, farm.chapters.endlessLevelIndex);
        _heroCount.Text = $"{farm.soldier.unlockeds.Count}";
        _gems.Text = GameUtilities.ChangeMoneyFormat(farm.currency.currencies.Find(currency => currency.type == CurrencyType.Gem).amount);
        var playedAt = farm.account.SavedAt != default ? farm.account.SavedAt : farm.lastLoginTime; // older versions had only this
        _date.Text = $"{TimeZoneInfo.ConvertTimeFromUtc(playedAt, clock.Zone):g}";
        _dateRow.Active = playedAt != default;
        _riches.Active = _heroes.Object.Active = !farm.account.IsUnplayed;

        _heroes.Object.DestroyChildren();
        foreach (var slot in farm.deck.soldierSlots.Where(slot => !slot.IsEmpty()).Take(MostHeroes))
            _heroes.With(Ui.Area(Ui.Figure(((SoldierType)slot.type).Figure(), HeroHeight).At(bottom: 0)).Size(110, HeroHeight));
    }
}
