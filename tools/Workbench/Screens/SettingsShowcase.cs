/*
 * Shows the settings popup as it looks during a battle, by changing the game state before it
 * opens, and turns haptics off in the played farm.
 */
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class SettingsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<SettingsPopup>("battle", game =>
        {
            game.Data.chapters.endlessLevelIndex = 2;
            game.Service<GameManager>().ChangeState(GameState.Playing);
        }),
    ];

    public override void Fill(Data data) => data.haptic.isEnabled = false;
}
