namespace Sproutmere;

/// <summary>Cheats for the modes with stages and for the league. Stages are counted from 1, as the player sees them.</summary>
public sealed class ModeCheats(EndlessManager endless, SprinklerScrambleManager scramble, PvPLeaderboardManager season) : ICheats
{
    public (string Icon, string Name) Title => ("icons/mode/endless", "Modes");

    public string StartEndlessLevel(int stage = 1) => Start(endless, stage);

    public string StartSprinklerLevel(int stage = 1) => Start(scramble, stage);

    public string BlitzSprinklerLevel(int stage = 1) =>
        scramble.TryBlitz(stage - 1) ? null : "Only the last stage that was won, and only as often as a day has blitzes.";

    public void AddLeaderboardCup(int amount = 10) => season.AddCups(amount);

    private static string Start(StagedGameMode mode, int stage)
    {
        if (stage < 1 || stage > mode.StageCount)
            return $"There are only {mode.StageCount} stages.";

        mode.StartStage(stage - 1);
        return null;
    }
}
