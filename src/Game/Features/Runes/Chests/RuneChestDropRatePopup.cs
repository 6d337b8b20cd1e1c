using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The chance of each grade in a rune chest.</summary>
public sealed class RuneChestDropRatePopup : IPopup, IOnDemand
{
    private Label _title;
    private Column _rows;
    private RunesRepository _repository;

    public static SceneObject Template() => Ui.Popup<RuneChestDropRatePopup>(popup =>
    [
        Ui.Title(popup._title = Ui.Label("", 48)),
        popup._rows = Ui.Column(20, Align.Stretch),
    ], closesBeside: true);

    public void Construct(RunesRepository repository) => _repository = repository;

    public void Show(RuneChestSettings chest)
    {
        _title.Text = LocalizationService.Get(rune_chest_drop_rate_title, LocalizationService.Get(chest.titleKey));
        _rows.Object.DestroyChildren();
        _rows.With(
        [
            .. from drop in chest.AllDrops
               group drop.chance by drop.grade into chances
               let percent = chances.Sum()
               where percent > 0
               orderby percent descending, chances.Key.Order descending
               select CreateRow(chances.Key, percent),
        ]);
        Show();
    }

    private SceneObject CreateRow(RuneGrade grade, float percent)
    {
        var rarity = grade.rarity;
        var name = LocalizationService.Get(LocalizedRarity.GetLocalizedRarity(rarity), CaseStyle.TitleCase);
        if (grade.tier != Tier.Undefined)
            name += $" {(int)grade.tier}";

        var square = Ui.Image("icons/rarity/square-common");
        var stone = Ui.Image("icons/rune/stone-common");
        (square.Picture, stone.Picture) = (square.Picture.Of(rarity), stone.Picture.Of(rarity));
        return Ui.TextRow(28,
            square.Size(118, 112).With(stone.Size(92).At(top: 8).With(Ui.Image("ui/rune-any").Size(56))),
            Ui.Label(name, new TextStyle { Size = 44, Fill = _repository.GetRarityColor(rarity), Align = TextAlign.Start }).Grow(),
            Ui.Label(Percent.Write(percent, "0.##"), 44)).On("ui/panel", new(0, 0, 24, 6), cornerScale: 0.6f).Height(118);
    }
}
