using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Something that costs the player something, and where he finds it.</summary>
public abstract class Deal
{
    private const float LongestWait = 90; // seconds in which everything must have been shown and given

    public abstract GameMode Mode { get; }

    /// <summary>What reports call it.</summary>
    public virtual string Name => GetType().Name;

    /// <summary>Brings somebody with full pockets to it.</summary>
    public abstract void Enter(SilentGame game);

    public abstract void Pay(SilentGame game);

    /// <summary>Lets the player take what he has paid for.</summary>
    public virtual void Take(SilentGame game) => GoToMenu(game);

    /// <summary>Leads whoever has closed the window back to it.</summary>
    public virtual void Return(SilentGame game)
    {
        game.Open(SceneList.Template(Scenes.MainMenu));
        Take(game);
    }

    /// <summary>All that the payment can change.</summary>
    public virtual Dictionary<string, string> Look(SilentGame game)
    {
        var data = game.Data;
        var seen = data.currency.currencies.Where(currency => currency.type is not (CurrencyType.Coin or CurrencyType.DefenseCoin or CurrencyType.DefenseDiamond))
            .ToDictionary(currency => $"{currency.type}", currency => $"{currency.amount:0.##}");
        (seen["hammers"], seen["shovels"], seen["money"]) = ($"{data.hammer.amount}", $"{data.shovel.amount}", $"{data.store.money}");
        return seen;
    }

    /// <summary>What is wrong with what the player finds when he comes back, or null.</summary>
    /// <param name="before">What he had before he paid.</param>
    /// <param name="after">What he would have if he had stayed.</param>
    public virtual string FindFault(Dictionary<string, string> before, Dictionary<string, string> after, Dictionary<string, string> found) =>
        IsSame(found, before) || IsSame(found, after) ? null : $"{Compare(before, after)} would be right; after closing it is {Compare(before, found)}";

    public static bool IsSame(Dictionary<string, string> one, Dictionary<string, string> other) => Compare(one, other) == "";

    public static string Compare(Dictionary<string, string> before, Dictionary<string, string> after) => string.Join(", ", before.Keys.Union(after.Keys)
        .Where(key => before.GetValueOrDefault(key) != after.GetValueOrDefault(key))
        .Select(key => $"{key}: {before.GetValueOrDefault(key)} -> {after.GetValueOrDefault(key)}"));

    /// <summary>Leaves whatever is shown, until nothing more comes in the menu.</summary>
    protected static void GoToMenu(SilentGame game)
    {
        var quiet = 0;
        for (var half = 0; quiet < 6 && half < 2 * LongestWait; half++)
        {
            game.SkipLoading();
            var isQuiet = game.Loop.Scene.Name == $"{Scenes.MainMenu}" && game.GetFront() == null;
            quiet = isQuiet ? quiet + 1 : 0;
            if (!isQuiet)
                game.Leave();
            game.RunSeconds(0.5f);
        }

        if (quiet == 0)
            throw new TimeoutException($"There is no way out of {game.Loop.Scene.Name} with {game.GetFront()}.");
    }
}
