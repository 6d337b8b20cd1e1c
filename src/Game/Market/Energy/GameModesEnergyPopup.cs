namespace Sproutmere;

/// <summary>Refills the energy of the side modes, for one of which it was short.</summary>
public sealed class GameModesEnergyPopup : EnergyPopup, IOnDemand
{
    private GameMode _gameMode;

    protected override EnergyType EnergyType => EnergyType.GameMode;
    protected override string ScreenName => "popup_energy_gamemodes";
    protected override GameMode Mode => _gameMode;
    protected override string AdSource => "GameModeEnergyPopup";

    public static SceneObject Template() =>
        Template<GameModesEnergyPopup>("icons/energy-mode", RewardedAdUnits.ENERGY_GAMEMODE);

    public void Show(GameMode mode)
    {
        _gameMode = mode;
        Show();
    }
}
