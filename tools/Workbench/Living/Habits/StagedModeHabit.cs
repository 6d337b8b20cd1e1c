using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Plays the next stage of a side mode once a day, if the player is far enough for it. With the energy that is left he repeats the last
/// one without a battle.
/// </summary>
public sealed class StagedModeHabit(GameMode mode) : IHabit
{
    private int _dayOfTry;

    public string Activity => $"{mode}".ToLowerInvariant();

    public bool Follow(LivingPlayer player)
    {
        var module = player.Service<GameModeManager>().Get<StagedGameMode>(mode);
        return player.Game.Ask(() => module.IsUnlocked) && (PlayStage(player, module) || Blitz(player, module));
    }

    private bool PlayStage(LivingPlayer player, StagedGameMode module)
    {
        var next = module.NextStageIndex;
        if (_dayOfTry == player.Today.day || next == module.StageCount
            || module.GetPlayerLevel(next) > player.Service<ChapterManager>().EndlessLevelIndex
            || !player.TryFight(mode, battle => battle.Start(mode, next + 1)))
            return false;

        _dayOfTry = player.Today.day;
        return true;
    }

    private bool Blitz(LivingPlayer player, StagedGameMode module)
    {
        if (!player.Game.Ask(() => module.Blitz.HasAny) || !player.TryPay(mode))
            return false;

        player.Do(() => module.TryBlitz(module.LastCompletedIndex));
        return true;
    }
}
