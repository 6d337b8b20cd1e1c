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

/// <summary>
/// For a battle in which the player gains run levels, and a perk with each. The scene also brings an <see cref="ExpBarElement"/>,
/// a <see cref="LevelUpView"/> and a <see cref="PerkSelectionPopup"/>.
/// </summary>
public sealed class PerkSystemSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(Settings.Read<ExpConfig>("experience"));
        bindings.Single<ExpManager>();
        bindings.Single<PerkBlackboard>();
        bindings.Single<PerkEffectHandlerFactory>();
        bindings.Single<PerkSceneManager>();
    }
}
