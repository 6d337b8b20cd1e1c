using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Lets a player live with the game for a month. A line a day.</summary>
internal static class LiveCommand
{
    private static readonly Option<int> Days = new("--days") { Description = "How long.", DefaultValueFactory = _ => 30 };
    private static readonly Option<float> Minutes = new("--minutes") { Description = "How long the player plays each day.", DefaultValueFactory = _ => 30 };
    private static readonly Option<Spending> Spend = new("--spend") { Description = "Play money." };
    private static readonly Option<FreeUse> Use = new("--use")
    {
        Description = "How much of what is free beside the campaign.", DefaultValueFactory = _ => FreeUse.All,
    };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the player.", DefaultValueFactory = _ => 1 };

    public static Command Create()
    {
        var command = new Command("live", "Let a player live with the game for some weeks.") { Days, Minutes, Spend, Use, Seed };
        command.SetAction(result =>
        {
            var lifestyle = new Lifestyle(result.GetValue(Minutes), result.GetValue(Spend), result.GetValue(Use));
            using var player = new LivingPlayer(result.GetValue(Seed), lifestyle);
            for (var day = 1; day <= result.GetValue(Days); day++)
                Console.WriteLine(Json.Write(player.LiveDay(day)));
        });
        return command;
    }
}
