namespace Sproutmere;

/// <summary>The services for perks that are needed outside of battles too.</summary>
public sealed class PerkSystemInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(PerkRepository.Read());
        bindings.Single<PerkManager>();
    }
}

/// <summary>For a battle in which the player gains run levels, and a perk with each. Its panel has an <see cref="ExpBarElement"/>.</summary>
public sealed class RunLevelsInstaller : IInstaller
{
    public static IEnumerable<SceneObject> Parts() => [ExperienceHint.Template(), LevelUpView.Template(), PerkSelectionPopup.Template()];

    public void Install(Bindings bindings)
    {
        bindings.Instance(ExpConfig.Read());
        bindings.Single<ExpManager>();
        bindings.Single<RunLevels>();
    }
}

/// <summary>For a battle with perks, however the player gets them.</summary>
public sealed class PerkSystemSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<PerkBlackboard>();
        bindings.Single<PerkEffectHandlerFactory>();
        bindings.Single<PerkSceneManager>();
    }
}
