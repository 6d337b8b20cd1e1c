namespace Sproutmere;

/// <summary>The rewards at the end of a battle.</summary>
partial class StageController
{
    private const int LastWorldWithEnergyForWins = 2;
    private const int LastWorldWithEnergyForLosses = 1;

    private FinishPanel _finishPanel;
    private FailPanel _failPanel;

    public void ConstructResults(FinishPanel finishPanel = null, FailPanel failPanel = null) => (_finishPanel, _failPanel) = (finishPanel, failPanel);

    /// <summary>The best seed pack won so far, if any.</summary>
    public RewardData GetEarnedReward() => GetEarnedRewardIndex() is >= 0 and var index ? Settings.packRewards[index].reward : default;

    public override void ForceFinishLevel()
    {
        WaveIndex = WaveCount;
        base.ForceFinishLevel();
    }

    protected override void OnStageEnded(bool win)
    {
        _offer.Hide();
        if (win)
            ConfigureFinishPanelRewards();
        else
            ConfigureFailPanelRewards();
    }

    protected virtual void ConfigureFinishPanelRewards()
    {
        _chapterManager.NoteWin();
        PayWave(_finishPanel);
        _finishPanel.SetEarnedReward(GetEarnedReward());
        if (_chapterManager.EndlessWorldIndex <= LastWorldWithEnergyForWins && _chapterManager.EndlessLevelIndex != 1)
            _finishPanel.SetActiveEnergyReward();
    }

    protected virtual void ConfigureFailPanelRewards()
    {
        PayWave(_failPanel);
        if (_chapterManager.EndlessWorldIndex <= LastWorldWithEnergyForLosses)
            _failPanel.SetActiveEnergyReward();
        _failPanel.SetEarnedReward(GetEarnedReward());
    }

    // After a victory that is the last wave.
    private void PayWave(StageResultPanel panel)
    {
        panel.SetTokenAmount(CurrentWave.rewardToken);
        panel.SetToolAmount(CurrentWave.rewardTool);
    }
}
