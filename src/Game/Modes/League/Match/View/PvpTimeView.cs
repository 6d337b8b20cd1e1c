using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What both players wait for, in the middle of the field: each other, the end of the time to merge, the fight.</summary>
public sealed class PvpTimeView : Component
{
    private const float MiddleWhileBuilding = 822; // between the farms, which then stand higher
    private const float MotionSeconds = 0.5f;
    private const float HoldSeconds = 0.5f;
    private const float HoldSecondsInFight = 1.4f; // whatever the pace of the fight
    private const float DotSeconds = 0.4f;
    private const int MostDots = 3;

    private SceneObject _merge;
    private Label _seconds;
    private Label _waiting;
    private Label _announcement;

    /// <summary>Shows dots that come and go.</summary>
    public bool IsWaitingForOpponent { set => _waiting.Object.Active = value; }

    public static PvpTimeView Template() => Ui.View<PvpTimeView>(view => Ui.Area(
        view._merge = Ui.Area(
            Ui.Rays(700, Color.Parse("#FFD24A").WithAlpha(0.35f)).CentreAt(540, MiddleWhileBuilding),
            Ui.Label(merge_time, 64).CentreAt(540, MiddleWhileBuilding - 104),
            view._seconds = Ui.Label("", Ui.Golden(170)).CentreAt(540, MiddleWhileBuilding + 24)).Hidden(),
        (view._waiting = Ui.Label("", 52)).CentreAt(540, MiddleWhileBuilding).Hidden(),
        (view._announcement = Ui.Label("", Ui.Golden(150))).Width(1000).CentreAt(540, 960).Hidden()));

    /// <summary>Ends when the time is over.</summary>
    public async Task CountDown(int seconds)
    {
        _merge.Active = true;
        for (; seconds > 0; seconds--)
        {
            _seconds.Number = seconds;
            _seconds.Transform.KillTweens(complete: true);
            _seconds.Transform.PunchScale(0.2f, 0.3f);
            AudioManager.Instance.PlaySound(AudioType.PvPSearching);
            await this.Seconds(1);
        }

        _merge.Active = false;
    }

    /// <summary>Ends when the fight may begin, while it is still called out.</summary>
    public async Task Announce(int round)
    {
        await Show(LocalizationService.Get(round_with_number, round)).Task;
        Show(LocalizationService.Get(fight_call, CaseStyle.UpperCase));
    }

    /// <summary>No more heroes come.</summary>
    public void AnnounceLastStand() => ShowInFight(last_heroes);

    /// <summary>Even the last heroes couldn't decide the round.</summary>
    public void AnnounceFire() => ShowInFight(farms_burn);

    protected override void OnUpdate()
    {
        if (!_waiting.Object.Active)
            return;

        _waiting.Text = LocalizationService.Get(waiting_for_opponent) + new string('.', MostDots);
        _waiting.VisibleCharacters = _waiting.CharacterCount - MostDots + (int)(Loop.Time.Seconds / DotSeconds) % (MostDots + 1);
    }

    private void ShowInFight(LocalizationKey text)
    {
        AudioManager.Instance.PlaySound(AudioType.IncomingBossWarning);
        Show(LocalizationService.Get(text), HoldSecondsInFight * Loop.Time.Scale);
    }

    private Tween Show(string text, float holdSeconds = HoldSeconds)
    {
        _announcement.Transform.KillTweens();
        _announcement.Text = text;
        _announcement.Object.Active = true;
        _announcement.Transform.LocalScale = Vector2.Zero;
        return this.Sequence()
            .Append(_announcement.Transform.ScaleTo(1, MotionSeconds).Ease(Ease.OutQuad))
            .Wait(holdSeconds)
            .Append(_announcement.Transform.ScaleTo(0, MotionSeconds).Ease(Ease.InQuad))
            .Then(() => _announcement.Object.Active = false);
    }
}
