using System.Globalization;

namespace Sproutmere;

/// <summary>The waves of a level, in the words of their table.</summary>
public sealed class WavesPopup : IPopup, IOnDemand
{
    private const string Explanation = "Offers: \"Basic 3H;2H 2Broccoli\". Enemies: \"2xFarmer+Chicken@3;Farmer@2\", and the next group 3 seconds later.";

    private readonly Label _rewardsText = Ui.Words("", 30);
    private Column _waves;
    private BaseButton _addButton;
    private LevelDesk _desk;

    public static SceneObject Template() => Ui.Popup<WavesPopup>(popup =>
    [
        Ui.Title(Ui.Label("Waves", 60), "blue"),
        Ui.Words(Explanation, 26),
        Ui.Scroll(popup._waves = Ui.Column(14, Align.Stretch)).Height(1060),
        popup._rewardsText,
        popup._addButton = Ui.Button(Ui.Label("Another wave", 44)),
    ], width: 1020);

    internal void Construct(LevelDesk desk) => _desk = desk;

    protected override void OnInit() => _addButton.Clicked += () =>
    {
        Change([.. _desk.Draft.Waves, _desk.Draft.Waves[^1]]);
        Fill();
    };

    protected override void OnBeforeShow()
    {
        Fill();
        ShowRewards();
    }

    private void Fill()
    {
        _waves.Object.DestroyChildren();
        _waves.With([.. _desk.Draft.Waves.Select((_, index) => Wave(index))]);
    }

    private SceneObject Wave(int index)
    {
        var wave = _desk.Draft.Waves[index];
        var remove = Ui.Button(Ui.Label("Remove", 30), ButtonColor.Red).Size(170, 76);
        remove.IsGrey = _desk.Draft.Waves.Count == 1;
        remove.Clicked += () =>
        {
            if (_desk.Draft.Waves.Count > 1)
                Change([.. _desk.Draft.Waves.Where((_, other) => other != index)]);
            Fill();
        };
        return Ui.Column(10, Align.Stretch,
                Ui.TextRow(12, Ui.Words($"Wave {index + 1}", 38).Grow(), remove),
                Ui.Row(10, Align.Stretch,
                    Field("Health x", wave.HealthFactor, text => _desk.Draft.Waves[index] with { HealthFactor = ShortForm.Amount(text) }),
                    Field("Attack x", wave.AttackFactor, text => _desk.Draft.Waves[index] with { AttackFactor = ShortForm.Amount(text) }),
                    Field("Coins", wave.RewardGold, text => _desk.Draft.Waves[index] with { RewardGold = ShortForm.Number(text) }),
                    Field("Tokens", wave.RewardToken, text => _desk.Draft.Waves[index] with { RewardToken = ShortForm.Number(text) }),
                    Field("Tools", wave.RewardTool, text => _desk.Draft.Waves[index] with { RewardTool = ShortForm.Number(text) })).Height(104),
                List("Offers", wave.Offers, items => _desk.Draft.Waves[index] with { Offers = [.. items.Select(Offer.Parse)] }),
                List("Enemies", wave.Groups, items => _desk.Draft.Waves[index] with { Groups = [.. items.Select(SpawnGroup.Parse)] }))
            .On("ui/panel", new(26, 14, 22, 26), cornerScale: 0.8f);

        SceneObject List<T>(string name, IEnumerable<T> items, Func<string[], WaveRow> read) =>
            Field(name, string.Join(';', items), text => read(text.Split(';'))).Height(104);

        // What can't be read yet is pale, and the wave stays as it was.
        SceneObject Field(string name, object value, Func<string, WaveRow> read) => NamedField.Template(
            name, Convert.ToString(value, CultureInfo.InvariantCulture),
            text => Change([.. _desk.Draft.Waves.Select((old, other) => other == index ? read(text) : old)]));
    }

    private void Change(WaveRow[] waves)
    {
        _desk.Change(_desk.Draft with { Waves = [.. waves.Select((wave, index) => wave with { Wave = index + 1 })] });
        ShowRewards();
    }

    private void ShowRewards()
    {
        var (gold, token, tool) = _desk.ToLevel().stageSettings.GetTotalRewards();
        _rewardsText.Text = $"All waves together: coins {gold}, tokens {token}, tools {tool}";
    }
}
