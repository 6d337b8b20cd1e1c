namespace TobTutorial;

/// <summary>On the first visit to the page of the runes: how to get one, and how to put it on.</summary>
public sealed class RuneTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    protected override bool CanBegin => !PopupManager.Instance.HasOpenPopups;

    protected override void OnStarted() => Scene.Find<RunesContentView>().OnShowed += StartTutorialChain;
}

/// <summary>Closes the popup with all rune chests when the player has opened one.</summary>
public sealed class HideRuneChestsBehaviour : TutorialCustomBehaviour
{
    private GameLoop _loop;

    public void Construct(GameLoop loop) => _loop = loop;

    public override void StartCustomBehaviour(TutorialStep step) { }

    public override void EndCustomBehaviour(TutorialStep step) => _loop.Scene.Find<RuneChestPurchasePopup>().Hide();
}
