using Sproutmere.Engine;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Workbench;

/// <summary>What a player does with whatever stands before him: he looks at it, takes what it gives, and leaves it.</summary>
internal static class WayOn
{
    /// <summary>The popup in front, or null.</summary>
    public static IPopup GetFront(this SilentGame game)
    {
        using var _ = game.Loop.Enter();
        return PopupManager.Instance.Front;
    }

    /// <summary>Presses once, and may have to do so again.</summary>
    public static void Leave(this SilentGame game)
    {
        switch (game.GetFront())
        {
            case null: // the panel at the end of a battle
                game.Press(continue_);
                break;
            case StoreConfirmCard or ConfirmPurchasePopup: // only somebody who wants to buy gets here
                game.Press(buy);
                break;
            case DummyRewardedAd: // who closes it too early gets nothing
                game.Press(claim);
                break;
            default:
                game.Do(() => game.Loop.Back.GoBack());
                break;
        }
    }

    // What fades away still shows its words, but can't be clicked.
    private static void Press(this SilentGame game, LocalizationKey words)
    {
        if (game.FindWords(words) is { } label)
            game.Click(label.ScreenPoint);
    }
}
