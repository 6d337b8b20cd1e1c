using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class AccountsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<FarmChoicePopup>(game => MeetOtherFarm(game, owner: "player-one")),
        State<FarmChoicePopup>("signed-in", game => MeetOtherFarm(game, owner: "")),
        State<AccountChangedPopup>(game =>
        {
            MeetOtherFarm(game, owner: "player-one");
            game.Storage.CloudSaveManager.Rivalry.TakeRival();
        }),
        State<AccountDeleteBackPopup>(game => game.Data.account.DeleteEndDate = game.Loop.Clock.UtcNow.AddMinutes(5)),
    ];

    /// <summary>The account's farm comes from a device on which the player has got further.</summary>
    private static void MeetOtherFarm(SilentGame game, string owner)
    {
        var other = JsonStorage.Parse(JsonStorage.ToText(game.Data));
        other.chapters.endlessLevelIndex += 9;
        other.deck.soldierSlots.Reverse();
        (game.Data.account.SaveId, game.Data.account.SavedAt) = ("here", game.Loop.Clock.UtcNow.AddHours(-1));
        (other.account.SaveId, other.account.SavedAt) = ("other", game.Loop.Clock.UtcNow.AddDays(-2));
        game.Storage.CloudSaveManager.Rivalry.Compare(owner, other);
    }
}
