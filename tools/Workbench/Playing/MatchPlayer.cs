using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Plays a match of a player who has just come to a league.</summary>
internal static class MatchPlayer
{
    // When players usually come to a league
    internal static readonly Dictionary<PvPLeagueType, int> PlayerLevels = new()
    {
        [PvPLeagueType.Bronze] = 15, [PvPLeagueType.Silver] = 22, [PvPLeagueType.Gold] = 38, [PvPLeagueType.Diamond] = 70,
    };

    /// <param name="seed">Also chooses the difficulty.</param>
    public static MatchReport Play(PvPLeagueType league, int seed, PlayStyle style = PlayStyle.Sensible)
    {
        using var game = new SilentGame(seed: seed);
        var difficulty = DifficultyType.Easy + seed % 3;
        game.Reach(league);
        if (seed % 2 == 0) // the first set never comes first
            game.Do(() => game.Service<PvPMoveRepository>().GetOpponentMoveSet(league, difficulty));
        game.EnterMatch(league, difficulty);
        return game.PlayOn(style);
    }

    /// <param name="opponent">The name of his moves.</param>
    public static MatchReport Play(string opponent, int seed)
    {
        using var game = new SilentGame(seed: seed);
        var moves = game.Ask(() => game.Service<PvPMoveRepository>().MoveSets.First(moves => moves.Name == opponent));
        game.Reach(moves.League);
        game.EnterMatch(moves.League, moves.Difficulty);
        game.Do(() =>
        {
            var board = game.Loop.Scene.Find<PvPMatchController>().Opponent.SlotsManagers[0];
            board.Initialize(); // whoever was found leaves
            game.Service<PvPOpponent>().MoveSet = moves;
            game.Service<PvPOpponent>().TakeSeat(board);
        });
        return game.PlayOn(PlayStyle.Sensible);
    }

    private static void Reach(this SilentGame game, PvPLeagueType league)
    {
        if (!PlayerLevels.TryGetValue(league, out var level))
            throw new WrongInput($"The leagues are 1 to {PlayerLevels.Count}.");

        game.Reach(level);
    }

    private static MatchReport PlayOn(this SilentGame game, PlayStyle style)
    {
        var moves = game.Service<PvPOpponent>().MoveSet;
        var report = new ScriptedPlayer(game, style).PlayOn();
        var settings = game.Service<PvPRepository>();
        return new()
        {
            league = moves.League,
            difficulty = moves.Difficulty,
            seed = report.seed,
            moves = moves.Name,
            won = report.won,
            rounds =
            [
                .. from fight in report.fights
                   let isByFire = fight.seconds >= settings.secondsUntilRest + settings.secondsUntilFire
                   select new RoundReport { seconds = fight.seconds, heroes = fight.mostHeroes, health = fight.health, byFire = isByFire },
            ],
            gameSeconds = report.gameSeconds,
        };
    }
}

/// <summary>What became of a match. The names are those of the printed line.</summary>
public sealed class MatchReport
{
    [JsonConverter(typeof(StringEnumConverter))] public GameMode mode = GameMode.PvP;
    [JsonConverter(typeof(StringEnumConverter))] public PvPLeagueType league;
    [JsonConverter(typeof(StringEnumConverter))] public DifficultyType difficulty;
    public int seed;

    /// <summary>The set of moves that the opponent played.</summary>
    public string moves;
    public bool won;
    public List<RoundReport> rounds = [];
    public float gameSeconds;
}

public sealed class RoundReport
{
    /// <summary>Of the fight.</summary>
    public float seconds;

    /// <summary>Of the player, at the same time.</summary>
    public int heroes;

    /// <summary>Of the player's farm at the end, in percent: 0 if he has lost the round.</summary>
    public int health;

    /// <summary>Whether the heroes couldn't decide it.</summary>
    public bool byFire;
}
