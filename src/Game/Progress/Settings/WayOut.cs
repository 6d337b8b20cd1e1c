namespace Sproutmere;

/// <summary>What it means to leave a scene by its settings.</summary>
/// <param name="Scene">Where the player comes then.</param>
/// <param name="Warning">What he is told before.</param>
/// <param name="LosesStage">Whether a stage is lost with it. Otherwise he may leave whenever he likes.</param>
public sealed record WayOut(Scenes Scene, LocalizationKey Warning, bool LosesStage)
{
    public static WayOut ToMenu { get; } = new(Scenes.MainMenu, LocalizationKey.leave_battle_info, LosesStage: true);
}
