using Sproutmere.LuckyDefense;

namespace Sproutmere;

public sealed class LuckyDefenseEditorDebugger(CurrencyManager currencies, GameLoop loop) : ICheats, ITickable
{
    private const int CoinsOfKey = 500;

    public (string Icon, string Name) Title => ("icons/summon", "Lucky defense");

    public string Needs => Find<LevelManager>() == null ? "Begin a battle of lucky defense first." : null;

    void ITickable.Tick()
    {
        if (!loop.Input.IsKeyHeld(Key.Control) || loop.Input.TypingAt != null || Needs != null)
            return;

        if (loop.Input.IsKeyPressed(Key.Q))
            AddCoins(CoinsOfKey);
        if (loop.Input.IsKeyPressed(Key.Y))
            AddDiamonds(1);
    }

    public void AddCoins(int amount = CoinsOfKey) =>
        currencies.AddForLevel(CurrencyType.DefenseCoin, amount, ResourceInfo.Undefined, isSaving: false);

    public void AddDiamonds(int amount = 1) =>
        currencies.AddForLevel(CurrencyType.DefenseDiamond, amount, ResourceInfo.Undefined, isSaving: false);

    public void NextLevel() => Find<LevelManager>().CompleteLevel(LuckyDefenseLevelResult.Success);

    public void RetryLevel() => Find<LevelManager>().CompleteLevel(LuckyDefenseLevelResult.Fail);

    public string TrySummonRewardHero(Rarity rarity = Rarity.Legendary) =>
        Find<SummonManager>().TrySummonRewardHero(rarity) == null ? "Nobody of this rarity finds a place." : null;

    public string SummonHero(SoldierType hero, int rank = 1) =>
        Find<SummonManager>().TrySummonHero(hero, rank) == null ? "The hero isn't in the game, or finds no place." : null;

    private T Find<T>() where T : class => loop.Scene.Services.Find<T>();
}
