namespace Sproutmere.LuckyRoll;

/// <summary>Marks the tab of the quests while one of them can be claimed.</summary>
public sealed class QuestsTabButton : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly Badge _notification = Ui.Badge().At(top: 12, right: 108);
    private float _secondsToLook;
    private LuckyRollQuestManager _quests;

    public void Construct(LuckyRollQuestManager quests) => _quests = quests;

    protected override void OnCreated() => Object.With(_notification);

    protected override void OnUpdate()
    {
        _secondsToLook -= Loop.Time.UnscaledDelta;
        if (_secondsToLook > 0)
            return;

        _secondsToLook = SecondsBetweenLooks;
        _notification.IsOn = !Object.Get<TabButtonUI>().IsSelected && _quests.ClaimableMissionsCount > 0;
    }
}
