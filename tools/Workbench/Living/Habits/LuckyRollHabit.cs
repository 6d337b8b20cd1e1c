using Sproutmere.Engine;
using Sproutmere.LuckyRoll;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Claims the quests of the dice board, rolls all dice and spends the tokens.</summary>
public sealed class LuckyRollHabit : IHabit
{
    private const int LongestRound = 9; // seconds with its rewards

    public string Activity => "dice";

    private static IEnumerable<DiceType> Kinds => [DiceType.Golden, DiceType.Default];

    public bool Follow(LivingPlayer player)
    {
        var (quests, dice) = (player.Service<LuckyRollQuestManager>(), player.Service<DiceManager>());
        var isNew = !player.Game.Data.luckyRoll.diceStorage.isInitialized;
        var hasWork = isNew || player.Service<DailyDice>().IsWaiting || quests.ClaimableMissionsCount > 0
            || Kinds.Any(type => dice.GetDiceAmount(type) > 0);
        if (!player.Service<LuckyRollManager>().IsActivated || !hasWork)
            return false;

        player.Do(() => player.Service<GameManager>().StartLevel(GameMode.LuckyRoll));
        while (player.Game.Loop.Scene.Find<LuckyRollView>() is { } board)
            player.Do((player.HasTime ? FindWork(player, board) : null) ?? player.Service<GameManager>().LoadMainMenu);
        return true;
    }

    private static Action FindWork(LivingPlayer player, LuckyRollView view)
    {
        var (quests, dice, shop) = (player.Service<LuckyRollQuestManager>(), player.Service<DiceManager>(), player.Service<ShopManager>());
        if (quests.Missions.FirstOrDefault(quest => quest.IsClaimable) is { } quest)
            return () => quests.Claim(quest);
        if (Kinds.FirstOrDefault(type => dice.GetDiceAmount(type) > 0) is not DiceType.Undefined and var type)
        {
            return () =>
            {
                view.Object.FindAll<DiceButton>().Find(button => button.Type == type).Object.Find<BaseButton>().Click();
                if (type == DiceType.Golden)
                    view.Scene.Popup<DiceGoldenChooseView>().Choose(6);
                player.Game.RunSeconds(LongestRound);
            };
        }

        var goods = player.Service<LuckyRollSettings>().Shop.Where(item => !shop.IsSoldOut(item) && shop.HasEnoughBoardToken(item));
        return goods.MaxBy(item => item.cost) is { } item ? () => shop.Purchase(item) : null;
    }
}
