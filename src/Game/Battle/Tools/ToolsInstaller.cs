namespace Sproutmere;

/// <summary>Hammer and shovel, with which the player changes the boards between waves.</summary>
public sealed class ToolsInstaller : IInstaller
{
    public static IEnumerable<SceneObject> Parts() =>
    [
        WorldMaskController.Template(), HammerController.Template(), ShovelController.Template(), PowerUpBubble.Template(),
    ];

    public void Install(Bindings bindings)
    {
        bindings.Instance(HammerSettings.Read());
        bindings.Instance(ShovelSettings.Read());
        bindings.Single<HammerManager>();
        bindings.Single<ShovelManager>();
    }
}
