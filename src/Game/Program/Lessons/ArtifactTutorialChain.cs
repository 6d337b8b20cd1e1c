namespace TobTutorial;

/// <summary>The first dig for artifacts, for which the player gets a key.</summary>
public sealed class ArtifactTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private ArtifactManager _manager;

    protected override bool CanBegin => true;

    public void Construct(ArtifactManager manager) => _manager = manager;

    // Whoever has dug elsewhere meanwhile has had the key.
    protected override void OnUpdate()
    {
        if (PopupManager.Instance.Front is ArtifactPullPopup && _manager.TotalPullCount == 0)
            StartTutorialChain();
    }
}

/// <summary>Takes a key, unless there is one, and digs.</summary>
public sealed class ArtifactPullTutorialStep : TutorialStep
{
    private static readonly ResourceInfo Source = ResourceInfo.Source(ResourceFrom.Other, "artifact_tutorial");

    private ArtifactPullPopup _popup;
    private CurrencyManager _currencyManager;

    public void Construct(CurrencyManager currencyManager) => _currencyManager = currencyManager;

    protected override bool IsPossible => PopupManager.Instance.Front is ArtifactPullPopup;

    protected override bool IsLost => _popup is not { Shown: true };

    protected override void OnStartStep()
    {
        _popup = Panel.Scene.Find<ArtifactPullPopup>();
        _popup.PullView.SmallBatchButton.Clicked += CompleteStep;
        if (_currencyManager.Has(CurrencyType.ArtifactKey, 1))
            PointAtDig();
        else
        {
            Panel.SetMask(_popup.PullView.Object);
            Hand.TapOn(_popup.Key);
            _popup.Key.Clicked += Hand.Hide;
            _popup.GiveKey(Source, PointAtDig);
        }
    }

    protected override void OnEndStep()
    {
        _popup.PullView.SmallBatchButton.Clicked -= CompleteStep;
        _popup.Key.Clicked -= Hand.Hide;
    }

    private void PointAtDig()
    {
        Panel.SetMask(_popup.PullView.SmallBatchButton);
        Hand.TapOn(_popup.PullView.SmallBatchButton);
    }
}
