using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>A match of the league in all its phases.</summary>
internal sealed class MatchShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<PvPGamePanel>(null, game => Play(game, PvPMatchPhase.Fight, seconds: 14)),
        StateIn<PvPGamePanel>("decks", game => Enter(game, seconds: 3)),
        StateIn<PvPGamePanel>("merge", game => Play(game, PvPMatchPhase.Merge, seconds: 1.5f)),
        StateIn<PvPGamePanel>("fight-begins", game => Play(game, PvPMatchPhase.Fight, seconds: 0.3f)),
        StateIn<PvPGamePanel>("last-stand", game => FightOn(game, repository => repository.secondsUntilRest + 0.45f)),
        StateIn<PvPGamePanel>("fire", game => FightOn(game, repository => repository.secondsUntilRest + repository.secondsUntilFire + 1)),
        StateIn<PvPGamePanel>("full", FightWithFullBoards),
        StateIn<PvPGamePanel>("round-begins", game => Play(game, PvPMatchPhase.Announcement, seconds: 0.6f)),
        StateIn<PvPGamePanel>("waiting", game =>
        {
            Enter(game, seconds: 8);
            game.Do(() => game.Loop.Scene.Find<PvPGamePanel>().Time.IsWaitingForOpponent = true);
            game.RunSeconds(0.5f);
        }),
        StateIn<PvPGamePanel>("round-won", game => EndRound(game, isWon: true, seconds: 3.15f)),
        StateIn<PvPGamePanel>("round-lost", game => EndRound(game, isWon: false, seconds: 3.15f)),
        StateIn<PvPGamePanel>("chat", game =>
        {
            Play(game, PvPMatchPhase.Fight, seconds: 6);
            game.Do(() => game.Signals.Fire(new PvPEmojiShowSignal(isEnemy: false, PvPEmojiType.Text_WellPlayed)));
            game.Do(() => game.Signals.Fire(new PvPEmojiShowSignal(isEnemy: true, PvPEmojiType.Face_Shocked)));
            game.RunSeconds(0.5f);
        }),
        StateIn<PvPEmojiContainer>(null, game => Play(game, PvPMatchPhase.Fight, seconds: 6)),
        StateIn<PvPItemSelectionView>(null, game => Enter(game, seconds: 14)),
        StateIn<SoilInfoPopup>("no-water", game =>
        {
            var board = Enter(game, seconds: 14).SlotsManagers[0];
            game.Click(board.GetPlantSlot(RingType.Middle, 4).ScreenPoint);
            game.RunSeconds(0.5f);
        }),
        StateIn<PvPComebackPerkPopup>(null, game => EndRound(game, isWon: false, seconds: 10)),
        StateIn<PvPFinishPanel>(null, game => EndMatch(game, isWon: true)),
        StateIn<PvPFailPanel>(null, game => EndMatch(game, isWon: false)),
    ];

    /// <summary>The middle of a fight between full boards, to be measured. The farms can't fall.</summary>
    public static SilentGame OpenFight()
    {
        var game = new SilentGame();
        FightWithFullBoards(game);
        return game;
    }

    private static void FightWithFullBoards(SilentGame game)
    {
        game.Reach(70);
        game.EnterMatch(PvPLeagueType.Diamond, DifficultyType.Hard);
        var match = game.Loop.Scene.Find<PvPMatchController>();
        while (match.Phase != PvPMatchPhase.Merge)
            game.RunSeconds(0.1f);
        game.Do(() =>
        {
            var deck = game.Service<DeckManager>().GetAllPlaceables(DeckType.Soldier);
            foreach (var board in match.SlotsManagers.Concat(match.Opponent.SlotsManagers))
            {
                board.BaseController.HealthTarget.SetImmune(true);
                foreach (var (index, slot) in board.GetPlantSlots().Where(slot => !slot.IsOccupied()).Index())
                    slot.TryTake(deck[index % deck.Count]);
            }
        });
        while (match.Phase != PvPMatchPhase.Fight)
            game.RunSeconds(0.1f);
        game.RunSeconds(20);
    }

    public static PvPMatchController Enter(SilentGame game, float seconds)
    {
        game.Reach(16);
        game.EnterMatch(PvPLeagueType.Bronze, DifficultyType.Easy);
        game.RunSeconds(seconds);
        return game.Loop.Scene.Find<PvPMatchController>();
    }

    /// <summary>Chance plants for the player, as for one who is away.</summary>
    public static PvPMatchController Play(SilentGame game, PvPMatchPhase phase, float seconds)
    {
        var match = Enter(game, 1);
        while (match.Phase != phase)
            game.RunSeconds(0.1f);
        game.RunSeconds(seconds);
        return match;
    }

    /// <summary>To a second of a fight between farms that stand for long.</summary>
    private static void FightOn(SilentGame game, Func<PvPRepository, float> second)
    {
        var match = Play(game, PvPMatchPhase.Fight, seconds: 0);
        game.Do(() =>
        {
            foreach (var farm in match.Bases.Concat(match.Opponent.Bases))
                farm.SetHealth(1e6f);
        });
        for (var end = game.Loop.Time.Seconds + second(game.Service<PvPRepository>()); game.Loop.Time.Seconds < end;)
            game.RunSeconds(0.1f);
    }

    private static void EndRound(SilentGame game, bool isWon, float seconds)
    {
        var match = Play(game, PvPMatchPhase.Fight, seconds: 8);
        Destroy(game, match, isWon);
        game.RunSeconds(seconds);
    }

    private static void EndMatch(SilentGame game, bool isWon)
    {
        var match = Enter(game, 1);
        while (match.Phase != PvPMatchPhase.End)
        {
            game.RunSeconds(0.1f);
            if (match.Phase == PvPMatchPhase.Fight)
                Destroy(game, match, isWon);
        }

        game.RunSeconds(6);
    }

    private static void Destroy(SilentGame game, PvPMatchController match, bool isWon) =>
        game.Do(() => (isWon ? match.Opponent : match.Player).Bases[0].HealthTarget.ForceDamage(9999));
}
