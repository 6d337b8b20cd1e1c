namespace Sproutmere.Workbench;

/// <summary>How strong enemies have to be for players to win as often as they should, learnt from battles against them at several strengths.</summary>
/// <param name="target">The chance to win that players should have.</param>
/// <param name="steepness">How much health and attack count, in logits of the chance to win for each e-fold.</param>
internal sealed class StrengthSearch(float target, float steepness)
{
    private const float Near = 0.2f; // battles against enemies that differ more say little
    private const float LargestStep = 0.25f;
    private const int Trust = 12; // in what was expected, as if it were so many battles

    private readonly List<(float Strength, int Won, int Runs)> _results = [];

    private float _strength; // against that of the beginning, as a logarithm

    public float Target => target;

    /// <summary>Of the last battles.</summary>
    public float WonPercent => 100f * _results[^1].Won / _results[^1].Runs;

    private float Goal { get; } = MathF.Log(target / (1 - target));

    public void Add(int won, int runs) => _results.Add((_strength, won, runs));

    /// <summary>By how many logits a group is won more easily than it should be. Few battles say little about one of it, but much about all together.</summary>
    public static float GetSurplus(IReadOnlyCollection<StrengthSearch> group) =>
        Solve(surplus => group.Sum(one => one.GetExcess(one.Goal + surplus)));

    /// <summary>Makes the enemies stronger or weaker before the next battles.</summary>
    /// <param name="surplus">That of the group.</param>
    /// <returns>The factor for their health and attack.</returns>
    public float Strengthen(float surplus)
    {
        var height = Solve(height => GetExcess(height) + Trust * (Chance(height) - Chance(Goal + surplus)));
        var step = Math.Clamp((height - Goal) / steepness, -LargestStep, LargestStep);
        _strength += step;
        return MathF.Exp(step);
    }

    /// <summary>How many more battles would have been won if the present chance, as a logit, were so high.</summary>
    private float GetExcess(float height) => _results.Where(result => Math.Abs(result.Strength - _strength) <= Near)
        .Sum(result => result.Runs * Chance(height - steepness * (result.Strength - _strength)) - result.Won);

    /// <summary>Where a rising function is 0.</summary>
    private static float Solve(Func<float, float> function)
    {
        var (least, most) = (-20f, 20f);
        while (most - least > 0.001f)
        {
            var middle = (least + most) / 2;
            (least, most) = function(middle) > 0 ? (least, middle) : (middle, most);
        }

        return least;
    }

    private static float Chance(float logit) => 1 / (1 + MathF.Exp(-logit));
}
