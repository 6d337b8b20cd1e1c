using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class AccountsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<FarmChoicePopup>(game =>
        {
            // The account's farm comes from a device on which the player has got further.
            var other = JsonStorage.Parse(JsonStorage.ToText(game.Data));
            other.chapters.endlessLevelIndex += 9;
            other.deck.soldierSlots.Reverse();
            (other.account.SaveId, other.account.SavedAt) = ("other", game.Loop.Clock.UtcNow.AddDays(-2));
            game.Storage.CloudSaveManager.Compare("player-one", [other]);
        }),
        State<AccountDeleteBackPopup>(game => game.Data.account.DeleteEndDate = game.Loop.Clock.UtcNow.AddMinutes(5)),
    ];
}
