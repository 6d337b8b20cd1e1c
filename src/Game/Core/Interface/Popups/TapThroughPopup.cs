namespace Sproutmere;

/// <summary>A popup that shows one thing after the other. The player goes on with taps, may cut motions short, or skip the rest.</summary>
public abstract class TapThroughPopup : IPopup
{
    private bool _isTapped;

    /// <summary>Tells the player to go on.</summary>
    protected SceneObject TapToContinue { get; set; }

    /// <summary>While it is set, nothing waits for the player.</summary>
    protected bool IsSkipping { get; set; }

    protected override Action WayBack => CountTap;

    protected override bool ClosesAnywhere => true;

    /// <summary>Lets taps here count.</summary>
    protected void HearTaps(PointerArea area) => area.Clicked += CountTap;

    protected void CountTap() => _isTapped = true;

    protected static void ShowHint(SceneObject hint)
    {
        hint.Active = true;
        hint.Transform.LocalScale = Vector2.One;
        hint.Transform.DOBreath(0.06f, 0.8f).Unscaled();
    }

    /// <summary>Earlier taps are ignored.</summary>
    protected async Task Tap()
    {
        _isTapped = false;
        await Loop.Waits.While(() => !_isTapped && !IsSkipping, this);
    }

    /// <summary>The same, after telling the player.</summary>
    protected async Task GoOn()
    {
        if (IsSkipping)
            return;

        ShowHint(TapToContinue);
        await Tap();
        TapToContinue.Active = false;
    }

    protected async Task Finish(Tween motion) => await Loop.Waits.While(() => motion.IsRunning, this);

    /// <summary>The player can skip the rest of a motion.</summary>
    protected async Task FinishOrTap(Tween motion)
    {
        _isTapped = false;
        await Loop.Waits.While(() => motion.IsRunning && !_isTapped && !IsSkipping, this);
        if (motion.IsRunning)
            motion.Complete();
    }
}
