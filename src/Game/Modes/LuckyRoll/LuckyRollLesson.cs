using Sproutmere.LuckyRoll;
using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>The first visit to the dice board: a roll, and what the treasury is for.</summary>
public static class LuckyRollLesson
{
    public static SceneObject Template() => new LuckyRollTutorialChain("LuckyRoll",
        new MenuButtonTutorialStep(scene => scene.Find<DiceGameContentView>().NormalDice)
        {
            Front = scene => scene.Find<DiceGameContentView>().NormalDice.Die, Text = dice_welcome_tutorial, Delay = 0.5f,
        },
        new TreasuryTutorialStep { Text = dice_treasury_tutorial, TapToContinue = true }) { BubbleHeight = 0.34f }.Put();
}

public sealed class LuckyRollTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    protected override bool CanBegin => true;

    protected override bool StaysInScene => true;

    protected override bool GoesOnLater => true;

    protected override void OnStarted() => StartTutorialChain();
}

/// <summary>Shows the treasury, and the tiles that empty it, as soon as the pawn has arrived.</summary>
public sealed class TreasuryTutorialStep : TutorialStep
{
    private DiceGameContentView Board => Panel.Scene.Find<DiceGameContentView>();

    protected override bool IsReady => !Board.IsPlaying;

    protected override void OnStartStep() => Panel.SetMask([Board.Treasury.Object, Board.Treasury.Title, .. Board.MultiplierTiles]);
}
