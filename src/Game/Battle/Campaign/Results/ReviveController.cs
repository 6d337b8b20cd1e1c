namespace Sproutmere;

/// <summary>Offers a second chance when the last farm has fallen, as often as a battle allows it.</summary>
public sealed class ReviveController(ReviveSettings settings, Scene scene)
{
    /// <summary>The number of revives in this battle.</summary>
    public int UseCount { get; set; }

    /// <summary>Whether the player is being asked.</summary>
    public bool IsInProgress { get; private set; }

    public ReviveSettings Settings => settings;

    /// <summary>The limit itself is still allowed.</summary>
    public bool IsAvailable() => UseCount <= settings.limitPerRun;

    /// <param name="onResult">Called with whether the player was revived.</param>
    public void Offer(Action<bool> onResult)
    {
        IsInProgress = true;
        scene.Popup<RevivePopup>().ShowPopup(isRevived =>
        {
            IsInProgress = false;
            if (isRevived)
                UseCount++;
            onResult(isRevived);
        });
    }
}

public sealed record ReviveSettings
{
    private const string File = "revive";

    public float offerDuration { get; init; } = 10; // seconds
    public int limitPerRun { get; init; } = 1;
    public Currency cost { get; init; }

    /// <summary>The boards stay as they were when the last farm fell; otherwise the battle goes back to its last save.</summary>
    public bool keepPlacementsOnRevive { get; init; }

    public static ReviveSettings Read() => Settings.Read<ReviveSettings>(File);

    public static IEnumerable<ContentFault> FindFaults() => Read() is { cost.amount: > 0, offerDuration: > 0 }
        ? []
        : [new($"data/{File}.json", nameof(cost), "A revive needs a price and some time to think.")];
}
