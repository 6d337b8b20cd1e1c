using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>How many heroes there are, and how many there may be.</summary>
public sealed class PopulationView : Component
{
    private const float AdviceFromTop = 235; // above the road

    private BattleCounter _counter;
    private Toast _advice;
    private SummonManager _summons;

    public static SceneObject Template(float width)
    {
        var view = new PopulationView();
        view._counter = BattleCounter.Template("icons/population", width, count => $"{count:0}/{view._summons.PopulationLimit}");
        return view._counter.Also(view);
    }

    public void Construct(SummonManager summons, LevelManager level)
    {
        _summons = summons;
        summons.Population.OnChanged += count => _counter.Show(count);
        summons.SummonRejectedByPopulationLimit += () =>
        {
            if (summons.IsPopulationFull)
                _counter.Blink();
            _advice = Toast.Show(LocalizationService.Get(summons.IsPopulationFull ? population_full : plots_full), AdviceFromTop);
        };
        level.LevelEnded += _ => _advice?.Leave();
    }

    protected override void OnCreated() => _counter.Show(_summons.Population.Value, isImmediate: true);
}
