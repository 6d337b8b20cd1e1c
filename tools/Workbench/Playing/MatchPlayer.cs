using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Plays a match of the league with the pointer: takes what merges, plants where water comes, and merges the rest.</summary>
internal sealed class MatchPlayer
{
    private const float SecondsToLook = 0.2f;

    // When players usually come to a league
    private static readonly Dictionary<PvPLeagueType, int> PlayerLevels = new()
    {
        [PvPLeagueType.Bronze] = 15, [PvPLeagueType.Silver] = 22, [PvPLeagueType.Gold] = 38, [PvPLeagueType.Diamond] = 70,
    };

    private readonly SilentGame _game;
    private readonly ScriptedPlayer _player;
    private readonly FieldSense _sense;

    private MatchPlayer(SilentGame game) => (_game, _player, _sense) = (game, new ScriptedPlayer(game), new FieldSense(game));

    private PvPMatchController Match => _game.Loop.Scene.Find<PvPMatchController>();
    private PvPItemSelectionView Cards => _game.Loop.Scene.Find<PvPItemSelectionView>();

    /// <summary>A whole match of a player who has just come to the league. The seed also chooses the difficulty.</summary>
    public static MatchReport Play(PvPLeagueType league, int seed)
    {
        using var game = new SilentGame(seed: seed);
        var difficulty = DifficultyType.Easy + seed % 3;
        game.Reach(PlayerLevels[league]);
        if (seed % 2 == 0) // the first set never comes first
            game.Do(() => game.Service<PvPMoveRepository>().GetOpponentMoveSet(league, difficulty));
        game.EnterMatch(league, difficulty);
        return new MatchPlayer(game).PlayOn(new() { league = league, difficulty = difficulty, seed = seed });
    }

    private MatchReport PlayOn(MatchReport report)
    {
        report.moves = _game.Service<PvPOpponent>().MoveSet.Name;
        while (!_player.IsOver)
        {
            if (Match.Phase == PvPMatchPhase.Draft && Cards.Shown)
                PlaceCard();
            else if (Match.Phase == PvPMatchPhase.Merge)
                _player.MergePlants();
            else if (Match.Phase == PvPMatchPhase.Comeback && _game.Loop.Scene.Find<PvPComebackPerkPopup>() is { Shown: true, IsSelected: false } popup)
                _player.Click(popup.Object.FindAll<PerkSelectionElement>().First(card => card.IsActive).ScreenPoint);
            _player.Wait(SecondsToLook);
        }

        report.won = _player.Report.won;
        report.rounds = [.. _player.Report.fights.Select(fight => new RoundReport { seconds = fight.seconds, heroes = fight.mostHeroes, health = fight.health })];
        report.gameSeconds = (float)Math.Round(_game.Loop.Time.Seconds, 1);
        return report;
    }

    private void PlaceCard()
    {
        var cards = Cards.Views.Where(card => !card.IsHidden).ToArray();
        if (cards.Length == 0)
            return;

        var board = Match.SlotsManagers[0];
        var card = cards.FirstOrDefault(card => board.Plants.Any(plant => plant.CanMerge(card.Settings)))
            ?? cards.FirstOrDefault(card => card.Settings.type == PlaceableType.Sprinkler && board.Plants.Count > 2) ?? cards[0];
        Slot slot = card.Settings.type == PlaceableType.Sprinkler ? board.GetSprinklerSlot(0) : _sense.ChooseSlot(card.Settings);
        _player.Drag(card, slot);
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
}
