using System.Globalization;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

// The language holds for the whole program, so no other test may run beside these.
[CollectionDefinition(nameof(LocalizationTests), DisableParallelization = true)]
[Collection(nameof(LocalizationTests))]
public sealed class LocalizationTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sproutmere").FullName;
    private readonly CultureInfo _culture = CultureInfo.CurrentUICulture;

    public void Dispose()
    {
        CultureInfo.CurrentUICulture = _culture;
        CultureInfo.DefaultThreadCurrentCulture = _culture;
        Fonts.Language = "en";
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData("fr-CA", LocalizationLanguage.fr)]
    [InlineData("nl", LocalizationLanguage.en)] // not among ours
    [InlineData("ar", LocalizationLanguage.en)] // only by choice
    [InlineData("zh-HK", LocalizationLanguage.zh_HK)]
    [InlineData("zh-TW", LocalizationLanguage.zh)]
    public void ANewPlayerStartsInTheLanguageOfTheComputer(string computer, LocalizationLanguage language)
    {
        Assert.SkipUnless(LocalizationService.CanShow(language), "This computer lacks the letters.");
        SkipWithoutLanguages();
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(computer);
        Play(service => Assert.Equal(language, service.Language));
    }

    [Fact]
    public void TheChosenLanguageIsShownAtOnceAndKept()
    {
        SkipWithoutLanguages();
        Play(service => service.ChangeLanguage(LocalizationLanguage.de));
        Play(service =>
        {
            Assert.Equal("Spielen", LocalizationService.Get(LocalizationKey.play));
            Assert.Equal("12,3K", GameUtilities.ChangeMoneyFormat(12_345));
            Assert.Equal(["Deutsch", "English"], service.Languages.Select(language => language.Name).Take(2));
        });
    }

    [Fact]
    public void TheFirstPictureSpeaksTheChosenLanguageToo()
    {
        Play(service => service.ChangeLanguage(LocalizationLanguage.de));
        using var game = GameStart.Begin(new AppFolders(_folder));
        game.Step(0);
        Assert.Equal("Lädt...", game.Scene.Find<LoadingText>().Object.Get<Label>().Text);
    }

    [Fact]
    public void ALabelFollowsTheLanguage()
    {
        Play(service =>
        {
            var label = new LocalizedRichText().SetKey(LocalizationKey.wave_with_number).SetValues(3, 12);
            GameLoop.Current.Open(new("test", () => [new SceneObject("label", new UiRect()).Add(label).Object]));
            GameLoop.Current.Step(0);
            Assert.Equal("Wave 3/12", label.Text);

            service.ChangeLanguage(LocalizationLanguage.fr);
            Assert.Equal("Vague 3/12", label.Text);
        });
    }

    [Fact]
    public void WhatCoversTheChangeOfTheLanguageSpeaksTheNewOne()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            LoadingView.Show(isTransparent: false);
            LocalizationService.Instance.ChangeLanguage(LocalizationLanguage.de);
        });
        Assert.Equal("Lädt...", game.Loop.Persistent.Find<LoadingText>().Object.Get<Label>().Text);
    }

    [Fact]
    public void ANameIsReadBeforeItsValue()
    {
        Play(service =>
        {
            var row = Ui.StatRow();
            row.Show(row.Icon.Picture, "Attack", "12");
            row.Object.Width(400).ArrangeNow();
            var edge = row.Value.Rect.WorldBox.Right;
            Assert.InRange(edge, 150, 200);

            service.ChangeLanguage(LocalizationLanguage.ar);
            row.ArrangeNow();
            Assert.Equal(-edge, row.Value.Rect.WorldBox.X, 0.1f);
            Assert.True(row.Name.Rect.WorldBox.X > row.Value.Rect.WorldBox.Right);
        });
    }

    [Theory]
    [InlineData(LocalizationLanguage.en, "pick <sprite=gem>", CaseStyle.UpperCase, "PICK<br><sprite=gem>")]
    [InlineData(LocalizationLanguage.en, "level up", CaseStyle.TitleCase, "Level<br>Up")]
    [InlineData(LocalizationLanguage.fr, "Jetons de graine", CaseStyle.TitleCase, "Jetons<br>de<br>graine")]
    [InlineData(LocalizationLanguage.tr, "bitti", CaseStyle.UpperCase, "BİTTİ")]
    public void WordsChangeTheirCaseAndTagsDoNot(LocalizationLanguage language, string text, CaseStyle style, string shown)
    {
        SkipWithoutLanguages();
        Play(service =>
        {
            service.ChangeLanguage(language);
            Assert.Equal(shown, service.ProcessText(text, new(style, BreakToLines: true)));
        });
    }

    [Fact]
    public void AColourTagIsTheSameInAnyCase()
    {
        ContentCheck.Draft("data/text-colors.json", """{ "effectColors": { "Damage": "#112233" } }""");
        Play(_ => Assert.Equal(Color.Parse("#112233"), TextTags.Colors["damage"]));
    }

    [Fact]
    public void FaultsOfTranslatorsAreFound()
    {
        var languages = Enum.GetNames<LocalizationLanguage>();
        string Row(string key, string english, string others) =>
            $"{key},0,{english},{string.Join(',', languages.Skip(1).Select(_ => others))},9\n";
        var table = $"key,id,{string.Join(',', languages)},#max\n"
            + Row("sound", "{0} <b>won</b>", "<b>{0}</b>") + Row("missing", "", "") + Row("mark", "{0}", "{1}")
            + Row("tag", "<blink>a</blink>", "<blink>a</blink>") + Row("quote", "a", "a \"b\" c")
            + Row("long", "a", "0123456789");

        var faults = LocalizationCheck.FindFaults(table).Select(fault => fault.Field).Distinct();

        Assert.Equal(["missing", "mark", "tag", "quote", "long"], faults);
        Assert.Single(LocalizationCheck.FindFaults(table.Replace("fr,de", "de,fr")));
    }

    [Theory]
    [InlineData("a,\"b, c\"\r\n\r\nd,e\n", "a|b, c/d|e")]
    [InlineData("a,\"two\nlines\"\n", "a|two\nlines")]
    [InlineData("a,\"so \"\"called\"\"\"", "a|so \"\"called\"\"")]
    [InlineData("", "")]
    public void TablesAreReadAsSpreadsheetsWriteThem(string table, string cells) =>
        Assert.Equal(cells, string.Join('/', LocalizationParser.Parse(table).Select(row => string.Join('|', row))));

    private static void SkipWithoutLanguages() =>
        Assert.SkipUnless(CultureInfo.GetCultureInfo("de").NativeName == "Deutsch", "This system has no data about languages.");

    private void Play(Action<LocalizationService> play)
    {
        using var loop = new GameLoop(seed: 1);
        using var _ = loop.Enter();
        var storage = new JsonStorage(new AppFolders(_folder).Data);
        storage.Load();
        LocalizationService.Instance.SyncWithStorage(storage);
        play(LocalizationService.Instance);
    }
}
