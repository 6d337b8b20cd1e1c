namespace Sproutmere;

/// <summary>A battle of Sprinkler Scramble. It is too short to be continued later.</summary>
public static class SprinklerScrambleScene
{
    public static SceneEntry Entry => BattlePictures.SceneOf(() => new(
        "SprinklerScramble",
        () =>
        [
            .. GameScene.Parts(
                new SprinklerScrambleStageController(), SprinklerScrambleFinishPanel.Template(), SprinklerScrambleFailPanel.Template()),
            SprinklerScrambleHintView.Template(),
        ],
        new GameSceneInstaller(new() { IsSaved = false, PerksOf = GameMode.SprinklerScramble }),
        new SprinklerScrambleSceneInstaller()));
}
