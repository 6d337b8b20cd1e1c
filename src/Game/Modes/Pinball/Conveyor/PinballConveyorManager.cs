namespace Sproutmere.Pinball;

/// <summary>
/// The runs of the second board, one a day. What balls have reached counts as soon as none is falling any more: who leaves before
/// gets them back.
/// </summary>
public sealed class PinballConveyorManager(ConveyorSettings settings, PinballManager pinball, RewardManager rewards, IStorage storage, Clock clock)
    : IInitializable
{
    private const float CrateStep = 180;

    private int[] _landed;

    public PCWaveData Wave => settings.Waves[Saved.waveIndex % settings.Waves.Count];

    /// <summary>Each reward has so many that the belt is full.</summary>
    public int CrateCount => (int)MathF.Ceiling((Screen.Width / CrateStep + 1) / Wave.rewards.Count) * Wave.rewards.Count;

    /// <summary>Not dropped yet.</summary>
    public int Balls { get; private set; }

    /// <summary>A day has begun since the present one.</summary>
    public bool HasNextRun => pinball.HasConveyorRun && Saved.balls == 0;

    /// <summary>Until the next run.</summary>
    public float SecondsToRun => (float)clock.TimeUntil(clock.Today.AddDays(1)).TotalSeconds;

    private PinballConveyorStorage Saved => pinball.PinballData.pcStorage;

    public void Initialize()
    {
        if (Saved.balls == 0 && clock.BeginsDay(ref Saved.lastRun))
        {
            (Saved.balls, Saved.landed) = (settings.Balls, []);
            storage.Save(true);
        }

        Balls = Saved.balls;
        _landed = [.. Wave.rewards.Select((_, number) => Saved.landed.ElementAtOrDefault(number))];
    }

    public RewardData GetReward(int number) => rewards.Grow(Wave.rewards[number].reward);

    /// <summary>Balls that a reward of the wave still needs.</summary>
    public int GetMissing(int reward) => Math.Max(0, Wave.rewards[reward].goal - _landed[reward]);

    /// <summary>Where a crate of the belt is. What leaves on the left comes back on the right.</summary>
    /// <param name="shift">How far the belt has moved. All in units of the screen.</param>
    public float GetCrateX(int crate, float shift)
    {
        var length = CrateCount * CrateStep;
        return ((crate + 1) * CrateStep + length - shift % length) % length - CrateStep / 2;
    }

    public void TakeBall() => Balls--;

    /// <returns>The number of the reward whose crate is there.</returns>
    public int Land(float x, float shift)
    {
        var reward = Enumerable.Range(0, CrateCount).MinBy(crate => MathF.Abs(GetCrateX(crate, shift) - x)) % Wave.rewards.Count;
        _landed[reward]++;
        return reward;
    }

    /// <summary>Saves the run. After its last ball, the player gets what he has reached.</summary>
    /// <returns>Ends when he has seen it.</returns>
    public Task Settle()
    {
        (Saved.balls, Saved.landed) = (Balls, [.. _landed]);
        storage.Save(true);
        if (Balls > 0)
            return Task.CompletedTask;

        Rewards won = [.. Enumerable.Range(0, Wave.rewards.Count).Where(number => GetMissing(number) == 0).Select(GetReward)];
        if (won.Count == Wave.rewards.Count)
            Saved.waveIndex++;
        Saved.landed = [];
        return won.Count == 0 ? Task.CompletedTask : rewards.ClaimWithPopup(won, ResourceInfo.Source(ResourceFrom.Pinball, "conveyor"));
    }
}
