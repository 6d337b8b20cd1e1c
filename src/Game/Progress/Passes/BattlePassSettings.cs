namespace TobHelper;

public abstract record BattlePassSettings
{
    public bool isEnabled { get; init; } = true;

    /// <summary>After these days the pass begins anew.</summary>
    [AtLeast(1)] public int cycleLengthDays { get; init; } = 30;

    public IReadOnlyList<BattlePassStep> steps { get; init; } = [];

    protected IEnumerable<ContentFault> FindFaults(string file)
    {
        if (steps.Count == 0)
            yield return new(file, "steps", "A pass needs steps.");
        foreach (var (i, step) in steps.Index())
        {
            if (step.freeRewards.Count == 0)
                yield return new(file, $"steps[{i}]", "It has no rewards.");
        }
    }
}

public sealed record BattlePassStep
{
    /// <summary>Points in all, or since the step before: that depends on the pass.</summary>
    [AtLeast(0)] public int xpRequired { get; init; }
    public Rewards freeRewards { get; init; } = [];
}
