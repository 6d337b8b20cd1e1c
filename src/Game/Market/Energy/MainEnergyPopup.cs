namespace Sproutmere;

/// <summary>Refills the energy of the campaign.</summary>
public sealed class MainEnergyPopup : EnergyPopup, IOnDemand
{
    protected override EnergyType EnergyType => EnergyType.Main;
    protected override string ScreenName => "popup_energy_main";
    protected override GameMode Mode => GameMode.Default;
    protected override string AdSource => "MainEnergyPopup";
    protected override string AdEnergySource => "PopupMainEnergy";

    public static SceneObject Template() =>
        Template<MainEnergyPopup>("icons/energy", RewardedAdUnits.ENERGY_MAIN);
}
