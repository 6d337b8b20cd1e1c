using Sproutmere.Farm;

namespace TobTutorial;

/// <summary>On the first visits to the farm: how it works. If the crops are ripe already, the harvest comes first.</summary>
public sealed class FarmTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    protected override bool CanBegin => true;

    protected override bool IsOver => Scene.Find<FarmPopup>() is not { Shown: true };

    protected override bool GoesOnLater => true;

    protected override void OnUpdate()
    {
        if (PopupManager.Instance.Front is FarmPopup { IsHarvesting: false })
            StartTutorialChain();
    }
}
