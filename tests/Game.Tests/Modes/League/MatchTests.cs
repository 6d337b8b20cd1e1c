using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class MatchTests : IDisposable
{
    private readonly TestGame _game = new();

    private PvPMatchController Match => _game.Loop.Scene.Find<PvPMatchController>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheRulesAllowAllMovesOfTheOpponents()
    {
        Enter();
        _game.Do(() => _game.Service<PvPDraft>().IsTimeHeld = true);
        _game.RunSeconds(30); // until he has made his own moves
        var (opponent, board) = (_game.Service<PvPOpponent>(), Match.Opponent.SlotsManagers[0]);
        var refused = new List<string>();
        foreach (var set in _game.Service<PvPMoveRepository>().MoveSets)
        {
            _game.Do(board.Initialize);
            opponent.MoveSet = set;
            _game.Do(() => opponent.TakeSeat(board));
            foreach (var (number, round) in set.Rounds)
            {
                foreach (var move in round.Moves)
                {
                    _game.Do(() =>
                    {
                        if (!opponent.Play(move))
                            refused.Add($"{set.Name}, round {number}: {move}");
                    });
                    _game.RunSeconds(0.5f); // a merge spreads
                }
            }
        }

        Assert.Empty(refused);
    }

    private void Enter()
    {
        _game.Reach(16);
        _game.EnterMatch(PvPLeagueType.Bronze, DifficultyType.Easy);
        _game.RunFrames(2);
    }
}
