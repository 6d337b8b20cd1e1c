using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Tells a newcomer, when his first experience arrives, what fills the bar and what it brings, until he had time to read it.</summary>
public sealed class ExperienceHint : IInfoPopup
{
    private IStorage _storage;

    private TutorialStorage Told => _storage.Data.tutorial;

    public static SceneObject Template() => Template<ExperienceHint>();

    public void Construct(IStorage storage)
    {
        _storage = storage;
        SignalBus.Subscribe<ExpChangedSignal>(OnExpChanged);
    }

    protected override void OnDisabled() => Told.experienceHintShown |= WasRead;

    private void OnExpChanged(ExpChangedSignal signal)
    {
        if (IsActive || signal.CurrentExp == 0 || Told.experienceHintShown || Told.areLessonsOff
            || Loop.Scene.Find<ExpBarElement>() is not { IsActive: true } bar)
        {
            return;
        }

        Show(Art.Get("icons/experience"), experience_info);
        PointAt(bar.Object.ScreenBox.Centre);
    }
}
