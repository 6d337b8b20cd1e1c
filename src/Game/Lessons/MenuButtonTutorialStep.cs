namespace TobTutorial;

/// <summary>Presses a button.</summary>
/// <param name="find">Finds the part with the button, or null while there is none.</param>
public sealed class MenuButtonTutorialStep(Func<Scene, IPart> find) : TutorialStep
{
    private PointerArea _button;
    private ScrollView _list; // that holds the button, or null

    /// <summary>A part of the button that reaches over its edge. The hand points there.</summary>
    public Func<Scene, SceneObject> Front { get; init; } = _ => null;

    /// <summary>What the button belongs to, if the guide speaks of it.</summary>
    public Func<SceneObject, IPart> Owner { get; init; } = _ => null;

    /// <summary>Whether the player is already where the button leads.</summary>
    public Func<Scene, bool> IsNeedless { get; init; } = _ => false;

    /// <summary>Whether it waits until the button is there. Otherwise the step before leads to it.</summary>
    public bool Waits { get; init; }

    protected override bool IsReady => !Waits || !IsPossible || find(Panel.Scene)?.Object.Find<BaseButton>() is { IsActive: true };

    protected override bool IsPossible => !IsNeedless(Panel.Scene);

    protected override float SecondsToHold => IsPossible ? Delay : 0;

    protected override bool IsLost => _button is not { IsActive: true };

    // The player sees the way there, or the page would jump.
    protected override void OnHoldStep()
    {
        if (IsPossible && find(Panel.Scene)?.Object is { } target)
            target.FindAbove<ScrollView>()?.Show(target, Delay);
    }

    protected override void OnStartStep()
    {
        Panel.Scene.Find<TroopsContentView>()?.ShowAllClasses(); // the hero of the lesson may be of another one
        _button = find(Panel.Scene)?.Object.Find<BaseButton>();
        if (IsLost)
            return;

        // It stays in sight: nothing outside of the hole in the veil can be pressed to bring it back.
        _list = _button.Object.FindAbove<ScrollView>();
        _list?.Show(_button.Object);
        _list?.Vertical = false;
        _button.Clicked += CompleteStep;
        var front = Front(Panel.Scene);
        Panel.SetMask(front == null ? [_button] : [_button, front]);
        if (Owner(_button.Object) is { } owner)
            Panel.Illuminate(owner.Object);
        if (front == null)
            Hand.TapOn(_button);
        else
            Hand.TapOn(front, aside: 0); // what stands beside it stays in sight
    }

    protected override void OnEndStep()
    {
        _button?.Clicked -= CompleteStep;
        _list?.Vertical = true;
        _list = null;
    }
}
