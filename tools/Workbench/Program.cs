using System.CommandLine;
using Sproutmere.Engine;
using Sproutmere.Workbench;

Log.IsTalkative = false;

// Each command stands in a file of its own, needs no display but for "start", and ends with 0 only when all went well.
var command = new RootCommand("Draws, plays, measures and checks the game.")
{
    BalanceCommand.Create(),
    BenchCommand.Create(),
    CampaignCommand.Create(),
    ContentCommand.Create(),
    CrashCommand.Create(),
    EffectsCommand.Create(),
    FilmCommand.Create(),
    LiveCommand.Create(),
    NewcomersCommand.Create(),
    OpponentsCommand.Create(),
    PayCommand.Create(),
    PictureCommand.Create(),
    PictureCommand.CreateForAll(),
    PlayCommand.Create(),
    RewardsCommand.Create(),
    SaveCommand.Create(),
    SoundCommand.Create(),
    SpecialsCommand.Create(),
    StartCommand.Create(),
};

try
{
    return command.Parse(args).Invoke(new() { EnableDefaultExceptionHandler = false });
}
catch (Exception fault)
{
    Console.Error.WriteLine(WrongInput.Is(fault) ? fault.Message : fault);
    return 1;
}
