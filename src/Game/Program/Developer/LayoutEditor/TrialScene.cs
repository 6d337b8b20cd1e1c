using TobTutorial;

namespace Sproutmere;

/// <summary>The level on the designer's desk as a battle. It is played like any other, but without lessons and without a step on the map.</summary>
public static class TrialScene
{
    public static SceneTemplate Template() => new(
        "Trial",
        () => GameScene.Parts(new TrialStageController(), TrialWonPanel.Template(), TrialLostPanel.Template()).Where(part => part.Get<TutorialChain>() == null),
        new TrialInstaller(), new GameSceneInstaller(new() { IsSaved = false, HasPerkAds = false }));

    private sealed class TrialInstaller : IInstaller
    {
        public void Install(Bindings bindings) => bindings.Single<Trial>();
    }

    /// <summary>As long as the scene is open, its level is the current one.</summary>
    private sealed class Trial : IDisposable
    {
        private readonly ChapterManager _chapters;

        public Trial(ChapterManager chapters, LevelDesk desk) => (_chapters, chapters.TriedLevel) = (chapters, desk.ToLevel());

        public void Dispose() => _chapters.TriedLevel = null;
    }
}

internal sealed class TrialStageController : StageController
{
    protected override float GetPlayerBaseMaxHealth() => Settings.Health;

    protected override void ConfigureFinishPanelRewards() { }

    protected override void ConfigureFailPanelRewards() { }
}
