using Sproutmere.Engine;
using TobHelper;
using TobTutorial;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Workbench;

/// <summary>What lessons lay over the other screens.</summary>
internal sealed class TutorialShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<TutorialPanel>(null, game => Teach(game, panel =>
        {
            var tab = game.Service<TabsNavigator>().FindTab(TabContentType.Deck);
            panel.ShowBubble(heroes_tab_tutorial, height: 0.3f);
            panel.SetMask(tab);
            panel.Hand.TapOn(tab);
        })),
        StateIn<TutorialPanel>("tap", game => Teach(game, panel => panel.ShowBubble(shovel_tutorial, height: 0.84f, hasTapHint: true))),
        .. new[] { 5, 7, 13, 27 }.Select(level => StateIn<TutorialPanel>($"page-{level}", game =>
        {
            Teach(game, panel => panel.ShowFullScreenTutorial(SlotTutorialSettings.Read().Find(level)));
            game.RunSeconds(1.2f);
        })),
        StateIn<TutorialPanel>("artifacts", game =>
        {
            game.Data.tutorial.areLessonsOff = false;
            game.Data.tutorial.Get("WildCards", 3).Complete(); // or it would come first
            game.Data.artifacts.totalPullCount = 0;
            game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.ArtifactKey, 0));
            RuneShowcase.OpenPage(game, TabContentType.Artifacts);
            game.Do(() => game.Loop.Scene.Popup<ArtifactPullPopup>().Show());
            game.RunSeconds(1.2f);
        }),
    ];

    private static void Teach(SilentGame game, Action<TutorialPanel> teach)
    {
        game.Open(SceneList.Template(Scenes.MainMenu));
        game.Do(() => teach(game.Loop.Scene.Find<TutorialPanel>()));
    }
}
