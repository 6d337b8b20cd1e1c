using TobTutorial;

namespace TobHelper;

/// <summary>Tells the player in the menu what is new, one thing after another, and only while no popup is open.</summary>
public sealed class MenuNews : Component
{
    private const float Pause = 0.4f; // seconds

    private UnlockPresenter _unlockPresenter;
    private PopupUnlockFeature _featurePopup;
    private AccountLevelManager _accountLevel;
    private TutorialPanel _lesson;
    private PassManager[] _passes;
    private float _quietSeconds;

    public void Construct(
        UnlockPresenter unlockPresenter, PopupUnlockFeature featurePopup, AccountLevelManager accountLevel, TutorialPanel lesson,
        BattlePassManager battlePass, PvPPassManager leaguePass)
    {
        (_unlockPresenter, _featurePopup, _accountLevel, _lesson) = (unlockPresenter, featurePopup, accountLevel, lesson);
        _passes = [battlePass, leaguePass];
    }

    protected override void OnUpdate()
    {
        _quietSeconds = PopupManager.Instance.HasOpenPopups ? 0 : _quietSeconds + Loop.Time.UnscaledDelta;
        if (_quietSeconds < Pause)
            return;

        _quietSeconds = 0;
        if (_unlockPresenter.HasAny)
            _unlockPresenter.ShowNext().Forget();
        else if (!_featurePopup.ShowNextPending() && !_lesson.IsTaken)
        {
            _accountLevel.CheckExperience();
            EndSeasons();
        }
    }

    /// <summary>The player gets what he left in a pass that is over, and sees the new one on its button.</summary>
    private void EndSeasons()
    {
        foreach (var pass in _passes)
        {
            if (pass.IsActive() && !PopupManager.Instance.HasOpenPopups)
                pass.RefreshCycleRemainingTime();
        }
    }
}
