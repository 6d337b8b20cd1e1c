namespace Sproutmere;

/// <summary>
/// Shows the next steps of a trail or chain, of which the first can be taken. The others then move up, and new ones follow. Its
/// classes say where the steps stand.
/// </summary>
public abstract class StepsPopup : IPopup
{
    protected const float MoveDuration = 0.35f;

    private const float MoveGapDelay = 0.04f; // between one step and the next

    private readonly List<StepView> _steps = [];
    private int _stepsBehind;

    protected abstract TrailManager Trail { get; }

    /// <summary>Those that are shown, from the present one on.</summary>
    protected IReadOnlyList<StepView> Steps => _steps;

    protected Label Title { get; } = Ui.Label("", 60);
    protected RemainingTimeLabel RemainingTime { get; } = Ui.Countdown(56);

    /// <summary>From the upper left corner of <see cref="Ground"/>, from the present step on. The last is where new ones come from.</summary>
    protected abstract IReadOnlyList<Vector2> Places { get; }

    /// <summary>On which the steps stand.</summary>
    protected SceneObject Ground { get; set; }

    protected abstract StepView CreateStep();

    /// <summary>Shows how far the player has come.</summary>
    protected abstract void ShowProgress();

    /// <summary>What moves along with the steps.</summary>
    /// <param name="seconds">How long they take.</param>
    protected virtual Task Follow(float seconds) => Loop.Waits.UnscaledSeconds(seconds, this);

    protected override void OnBeforeShow()
    {
        Title.Text = Trail.Title;
        RemainingTime.SetRemainingTimeFetcher(() => Trail.RemainingSeconds);
        RemainingTime.Object.Active = Trail.RemainingSeconds > 0;
        foreach (var step in _steps)
            step.Object.Destroy();
        _steps.Clear();
        _stepsBehind = Trail.ClaimedCount;
        for (var i = 0; i < Places.Count - 1; i++)
            AddStep(Places[i]);
        ShowObstacle();
        ShowProgress();
    }

    protected override void OnUpdate()
    {
        if (Trail.IsStepClaimInProgress || PopupManager.Instance.Front != this)
            return;

        if (!Trail.IsOffered)
            Hide();
        else if (_stepsBehind != Trail.ClaimedCount)
            OnBeforeShow(); // it has begun anew
        else
            ShowObstacle(); // until the player has found whom he needs
    }

    private void AddStep(Vector2 place)
    {
        var index = Trail.ClaimedCount + _steps.Count;
        if (index >= Trail.Steps.Count || _steps.Count == Places.Count - 1)
            return;

        var (view, step) = (CreateStep(), Trail.GetStep(index));
        Ground.With(view.CentreAt(place.X, place.Y).Also(new IAPSuggestedSender(step.product, GetType().Name)));
        view.Show(step, Trail.GetPriceText(step));
        view.StepsBefore = _steps.Count;
        view.Clicked += () => Take(view);
        _steps.Add(view);
    }

    private void ShowObstacle() => _steps.FirstOrDefault()?.ShowObstacle(Trail.FindObstacle(Trail.Steps[Trail.ClaimedCount]));

    private void Take(StepView step)
    {
        if (Trail.IsStepClaimInProgress)
            return;

        if (step != _steps[0])
            Toast.Show(LocalizationService.Get(Trail.Resources.unlockConditionText));
        else if (Trail.FindObstacle(Trail.Steps[Trail.ClaimedCount]) is { } obstacle)
            Toast.Show(obstacle);
        else
            Trail.ClaimStep(GoOn);
    }

    // The lock of the next step breaks, the taken one leaves, and the others move up.
    private async Task GoOn()
    {
        ShowProgress();
        _stepsBehind++;
        var taken = _steps[0];
        _steps.RemoveAt(0);
        ShowObstacle();
        if (_steps.Count > 0)
            _steps[0].Unlock(Object);
        await taken.Leave(Object);

        AddStep(Places[^1]);
        foreach (var (i, step) in _steps.Index())
        {
            step.StepsBefore = i;
            step.Rect.MoveAnchoredTo(Places[i] * new Vector2(1, -1), MoveDuration).Ease(Ease.OutCubic).Delay(i * MoveGapDelay).Unscaled();
        }

        await Follow(MoveDuration + _steps.Count * MoveGapDelay);
    }
}
