namespace Sproutmere.Garden;

/// <summary>A quiet place where heroes grow in pots.</summary>
public static class GardenScene
{
    public static SceneTemplate Template() => new("Garden", () => [GardenView.Template()], new GardenSceneInstaller());
}
