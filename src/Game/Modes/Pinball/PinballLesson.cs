using Sproutmere.Pinball;
using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>The first visit to the barn: a volley, what it was good for, and how to raise the stakes.</summary>
public static class PinballLesson
{
    private const float SecondsToSeeBall = 2; // the first one, before the screen is dark again

    public static SceneObject Template() => new PinballTutorialChain(PinballInfoButton.TutorialChainId,
        new LaunchTutorialStep(launcher => launcher.IsBusy) { Text = pinball_welcome_tutorial, Delay = 0.5f },
        new LaunchTutorialStep(launcher => launcher.State != LauncherStateType.Ready) { Text = launch_info, Delay = SecondsToSeeBall },
        new ScoreTutorialStep { Text = pinball_score_tutorial, TapToContinue = true, BubbleHeight = 0.72f },
        new MultiplierTutorialStep { Text = pinball_multiplier_tutorial }) { BubbleHeight = 0.5f }.Put();
}

/// <summary>It is taught in one visit: who leaves in the middle of it has seen enough.</summary>
public sealed class PinballTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private IStorage _storage;
    private LauncherStateManager _launcher;

    protected override bool CanBegin => _launcher.State == LauncherStateType.Ready;

    public void Construct(IStorage storage, LauncherStateManager launcher) => (_storage, _launcher) = (storage, launcher);

    protected override void OnStarted()
    {
        var begun = _storage.Data.tutorial.tutorialSaves.Find(save => save.chainID == SaveId);
        begun?.Complete();
        if (begun == null && _launcher.State == LauncherStateType.Ready)
            StartTutorialChain();
    }
}

/// <summary>Launches balls.</summary>
public sealed class LaunchTutorialStep(Func<LauncherStateManager, bool> isDone) : TutorialStep
{
    private LauncherStateManager _launcher;
    private PushButtonUI _button;

    protected override bool IsDone => isDone(_launcher);
    protected override bool IsPossible => !IsDone;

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
