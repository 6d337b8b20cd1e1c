namespace Sproutmere;

/// <summary>Start here: the registry of side modes, their rules, and the energy that playing costs.</summary>
public sealed class GameModeInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(GameModeRepository.Read());
        bindings.Instance(EnergySettings.Read());
        bindings.Single<SideModeConfigService>();
        bindings.Single<GameModeManager>();
        bindings.Single<MainEnergyManager>();
        bindings.Single<GameModesEnergyManager>();
    }
}
