namespace Sproutmere;

/// <summary>A battle like those of the campaign, but its field, its farms and its rewards are those of the mode.</summary>
public sealed class SprinklerScrambleStageController : StageController
{
    private SprinklerScrambleManager _manager;
    private SprinklerScrambleRepository _repository;
    private SprinklerScrambleFinishPanel _finishPanel;

    public void ConstructSprinkler(
        SprinklerScrambleManager manager, SprinklerScrambleRepository repository, SprinklerScrambleFinishPanel finishPanel) =>
        (_manager, _repository, _finishPanel) = (manager, repository, finishPanel);

    protected override LevelData GetCurrentLevelData() => _manager.CurrentLevel.levelData;

    protected override float GetPlayerBaseMaxHealth() => Settings.Health;

    protected override int GetMaxSoldierCount() => _repository.MaxSoldierCount;

    // The win is saved together with its rewards, so the player can close the game at any time after it.
    protected override void ConfigureFinishPanelRewards() => _finishPanel.SetRewards(_manager.CompleteStage());

    protected override void ConfigureFailPanelRewards() { }
}
