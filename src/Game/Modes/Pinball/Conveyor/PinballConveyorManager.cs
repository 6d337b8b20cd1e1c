namespace Sproutmere.Pinball;

/// <summary>
/// The runs of the second board, one a day. Each ball counts in the moment in which it lands. How the others fall is kept too, so that
/// none comes back when the game is closed.
/// </summary>
public sealed class PinballConveyorManager(ConveyorSettings settings, PinballManager pinball, RewardManager rewards, IStorage storage, Clock clock)
    : IInitializable
{
    private const float CrateStep = 180;

    public PCWaveData Wave => settings.Waves[Math.Max(0, Saved.waveIndex) % settings.Waves.Count];

    /// <summary>Each reward has so many that the belt is full.</summary>
    public int CrateCount => (int)MathF.Ceiling((Screen.Width / CrateStep + 1) / Wave.rewards.Count) * Wave.rewards.Count;

    /// <summary>Not dropped yet.</summary>
    public int Balls => Saved.balls;

    /// <summary>Of the balls that are falling.</summary>
    public PinballRecord Record => Saved.record;

    /// <summary>The last ball of the run has landed, and the player has not got what his crates have reached.</summary>
    public bool IsUnpaid => Balls == 0 && Record.launches.Count == 0 && Saved.landed.Exists(count => count > 0);

    /// <summary>A day has begun since the present one.</summary>
    public bool HasNextRun => pinball.HasConveyorRun && Saved.balls == 0;

    /// <summary>Until the next run.</summary>
    public float SecondsToRun => (float)clock.TimeUntil(clock.Today.AddDays(1)).TotalSeconds;

    private PinballConveyorStorage Saved => pinball.PinballData.pcStorage;

    public void Initialize()
    {
        if (Balls == 0 && Record.launches.Count == 0 && !IsUnpaid && clock.BeginsDay(ref Saved.lastRun))
        {
            (Saved.balls, Saved.landed) = (settings.Balls, []);
            storage.SaveSoon();
        }

        Saved.landed = [.. Wave.rewards.Select((_, number) => Saved.landed.ElementAtOrDefault(number))];
    }

    public RewardData GetReward(int number) => rewards.Grow(Wave.rewards[number].reward);

    /// <summary>Balls that a reward of the wave still needs.</summary>
    public int GetMissing(int reward) => Math.Max(0, Wave.rewards[reward].goal - Saved.landed[reward]);

    /// <summary>Where a crate of the belt is. What leaves on the left comes back on the right.</summary>
    /// <param name="shift">How far the belt has moved. All in units of the screen.</param>
    public float GetCrateX(int crate, float shift)
    {
        var length = CrateCount * CrateStep;
        return ((crate + 1) * CrateStep + length - shift % length) % length - CrateStep / 2;
    }

    /// <param name="step">Of the belt.</param>
    public void TakeBall(int step)
    {
        Saved.balls--;
        Record.launches.Add(new() { step = step });
        storage.SaveSoon();
    }

    /// <returns>The number of the reward whose crate is there.</returns>
    public int Land(float x, float shift)
    {
        var reward = Enumerable.Range(0, CrateCount).MinBy(crate => MathF.Abs(GetCrateX(crate, shift) - x)) % Wave.rewards.Count;
        Saved.landed[reward]++;
        Record.fallen++;
        storage.SaveSoon();
        return reward;
    }

    /// <summary>No ball is falling any more.</summary>
    public void ForgetRecord() => Saved.record = new();

    /// <summary>Gives the player what he has reached with the last ball of the run.</summary>
    /// <returns>Ends when he has seen it.</returns>
    public Task Pay()
    {
        Rewards won = [.. Enumerable.Range(0, Wave.rewards.Count).Where(number => GetMissing(number) == 0).Select(GetReward)];
        if (won.Count == Wave.rewards.Count)
            Saved.waveIndex++;
        Saved.landed = [.. Wave.rewards.Select(_ => 0)];
        storage.SaveSoon();
        return won.Count == 0 ? Task.CompletedTask : rewards.ClaimWithPopup(won, ResourceInfo.Source(ResourceFrom.Pinball, "conveyor"));
    }
}
