using Sproutmere.Pinball;
using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>The first visit to the barn: a volley, what it was good for, and how to raise the stakes.</summary>
public static class PinballLesson
{
    public static SceneObject Template() => new PinballTutorialChain(PinballInfoButton.TutorialChainId,
        new LaunchTutorialStep(launcher => launcher.IsBusy) { Text = pinball_welcome_tutorial, Delay = 0.5f },
        new LaunchTutorialStep(launcher => launcher.State != LauncherStateType.Ready) { Text = launch_info },
        new ScoreTutorialStep { Text = pinball_score_tutorial, TapToContinue = true, BubbleHeight = 0.72f },
        new MultiplierTutorialStep { Text = pinball_multiplier_tutorial }) { BubbleHeight = 0.5f }.Put();
}

public sealed class PinballTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private LauncherStateManager _launcher;

    protected override bool CanBegin => _launcher.State == LauncherStateType.Ready && !PopupManager.Instance.HasOpenPopups;

    protected override bool GoesOnLater => true;

    public void Construct(LauncherStateManager launcher) => _launcher = launcher;

    protected override void OnStarted() => StartTutorialChain();

    // Balls of the last visit may still be falling.
    protected override void KeepPlayer(TutorialPanel panel) { }
}

/// <summary>Launches balls.</summary>
public sealed class LaunchTutorialStep(Func<LauncherStateManager, bool> isDone) : TutorialStep
{
    private const float SecondsToSeeBall = 2; // before the screen is dark again

    private LauncherStateManager _launcher;
    private PushButtonUI _button;

    protected override bool IsDone => isDone(_launcher);
    protected override bool IsPossible => !IsDone;
    protected override float SecondsToHold => _launcher.IsBusy ? SecondsToSeeBall : Delay;

    public void Construct(LauncherStateManager launcher, PushButtonUI button) => (_launcher, _button) = (launcher, button);

    protected override void OnStartStep()
    {
        Panel.SetMask(_button.Button);
        Hand.TapOn(_button.Button);
    }
}

/// <summary>Looks at the bar that the first round has filled.</summary>
public sealed class ScoreTutorialStep : TutorialStep
{
    private LauncherStateManager _launcher;
    private LevelProgressView _level;

    protected override bool IsReady => !_launcher.IsBusy;

    public void Construct(LauncherStateManager launcher, LevelProgressView level) => (_launcher, _level) = (launcher, level);

    protected override void OnStartStep() => Panel.SetMask(_level);
}

/// <summary>Lets a launch cost more balls, if the player still has enough of them.</summary>
public sealed class MultiplierTutorialStep : TutorialStep
{
    private DoubleXToggleButtonUI _button;

    protected override bool IsPossible => _button.Button.IsInteractable;

    public void Construct(DoubleXToggleButtonUI button) => _button = button;

    protected override void OnStartStep()
    {
        _button.Button.Clicked += CompleteStep;
        Panel.SetMask(_button.Button);
        Hand.TapOn(_button.Button);
    }

    protected override void OnEndStep() => _button.Button.Clicked -= CompleteStep;
}
