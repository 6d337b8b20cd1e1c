using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

[Collection(nameof(LocalizationTests))]
public sealed class ScreenTests : IDisposable
{
    private readonly CultureInfo _culture = CultureInfo.DefaultThreadCurrentCulture;

    public void Dispose()
    {
        CultureInfo.DefaultThreadCurrentCulture = _culture;
        Fonts.Language = "en";
    }

    [Theory]
    [InlineData(LocalizationLanguage.en)]
    [InlineData(LocalizationLanguage.de)] // long words
    [InlineData(LocalizationLanguage.ru)] // wide letters
    [InlineData(LocalizationLanguage.th)] // high letters without spaces
    public void EveryScreenIsWhole(LocalizationLanguage language)
    {
        Assert.SkipUnless(LocalizationService.CanShow(language), "This computer lacks the letters.");
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(ScreenState.All, state =>
        {
            try
            {
                using var game = SilentGame.Played(language);
                game.Open(state);
                foreach (var fault in ScreenFaults.Find(game.Loop))
                    faults.Add($"{state}: {fault}");
            }
            catch (Exception exception)
            {
                faults.Add($"{state} can't be opened, perhaps it needs a Showcase: {exception}");
            }
        });
        Assert.True(faults.IsEmpty, string.Join(Environment.NewLine, faults.Order().Distinct()));
    }

    [Fact]
    public void EveryScreenCanBeAskedFor() => Assert.Distinct(ScreenState.All.Select(state => $"{state}"));

    [Fact]
    public void ABattleFollowsTheLanguage()
    {
        Assert.Equal(Read(LocalizationLanguage.fr), Read(LocalizationLanguage.en));

        static string[] Read(LocalizationLanguage first)
        {
            using var game = new TestGame(data => data.localization = new() { isDeviceLanguageSet = true, language = first });
            game.Reach(3);
            game.Open(GameScene.Template());
            game.RunSeconds(3);
            game.Do(() => LocalizationService.Instance.ChangeLanguage(LocalizationLanguage.fr));
            return
            [
                .. from thing in game.Loop.Scene.Objects
                   from label in thing.FindAll<Label>()
                   where label.IsActive
                   select label.Text,
            ];
        }
    }

    /// <summary>Players change the language in the menu, whose pages they may have seen before.</summary>
    [Fact]
    public void AllPagesOfTheMenuFollowTheLanguage()
    {
        using var game = new TestGame();
        game.Reach(31);
        game.OpenMenu();
        TabContentType[] pages =
        [
            TabContentType.Shop, TabContentType.Troops, TabContentType.Sprinklers, TabContentType.Runes, TabContentType.GameModes,
            TabContentType.Artifacts, TabContentType.MainMenu,
        ];
        foreach (var page in pages)
            Show(page);
        var english = new List<string>();
        foreach (var page in pages)
        {
            Change(LocalizationLanguage.ko);
            Show(page); // it was hidden
            Read(page);
            Change(LocalizationLanguage.en);
            Change(LocalizationLanguage.ko); // while it is seen
            Read(page);
            Change(LocalizationLanguage.en);
        }

        Assert.Empty(english);

        void Change(LocalizationLanguage language) => game.Do(() => LocalizationService.Instance.ChangeLanguage(language));

        void Read(TabContentType page) => english.AddRange(
            from label in game.Find<MainMenuPanel>().Object.FindAll<Label>()
            where label.IsActive && Regex.IsMatch(label.Text ?? "", "[A-Za-z]{3}(?![^<]*>)") // not in a tag
            select $"{page}: {label.Text}");

        void Show(TabContentType page)
        {
            game.Do(() => game.Loop.Scene.Find<TabsNavigator>().ShowTabContent(page));
            game.RunSeconds(0.5f);
        }
    }

    [Fact]
    public void AHeroWhoWasLookedAtFollowsTheLanguage()
    {
        using var game = SilentGame.Played(LocalizationLanguage.en);
        var state = ScreenState.All.Single(state => $"{state}" == nameof(CharacterInfoPopup));
        game.Open(state);
        game.Do(() => PopupManager.Instance.CloseAllPopups());
        game.RunSeconds(0.5f);
        game.Do(() => LocalizationService.Instance.ChangeLanguage(LocalizationLanguage.ko));
        game.Open(state);

        var texts = game.Find<MasteryInfoView>().Object.FindAll<Label>().Select(label => label.Text);
        Assert.DoesNotContain(texts, text => Regex.IsMatch(text, "[A-Za-z]{3}(?![^<]*>)")); // not in a tag
    }

    [Fact]
    public void TheSkillsOfAllHeroesFitOnTheirPanel()
    {
        using var game = new TestGame();
        game.Open(ScreenState.All.Single(state => $"{state}" == "CharacterInfoPopup-skill"));
        var view = game.Find<SkillInfoView>();
        var tooLong = new List<string>();
        foreach (var language in Enum.GetValues<LocalizationLanguage>().Where(LocalizationService.CanShow))
        {
            game.Do(() => LocalizationService.Instance.ChangeLanguage(language));
            game.RunFrames(1);
            foreach (var hero in game.Service<SoldierManager>().Repository.Infos)
            {
                game.Do(() => view.SetType(hero.type));
                if (view.Object.FindAll<Column>().Any(column => column.Measure(column.Rect.Width).Y > column.Rect.Height + 1))
                    tooLong.Add($"{language}: {hero.type}");
            }
        }

        Assert.Empty(tooLong);
    }
}
