using Sproutmere.Engine;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

[Collection(nameof(LocalizationTests))]
public sealed class SettingsTests : IDisposable
{
    private readonly TestGame _game = new();

    private GameManager Flow => _game.Service<GameManager>();

    public void Dispose()
    {
        _game.Do(() => LocalizationService.Instance.ChangeLanguage(LocalizationLanguage.en));
        _game.Dispose();
    }

    [Fact]
    public void SwitchesWorkAtOnceAndStayInTheSavedGame()
    {
        _game.Do(() => _game.Service<AudioManager>().PlayMusic(AudioType.Music));
        var popup = _game.Open<SettingsPopup>();
        foreach (var toggle in popup.Object.FindAll<ToggleButton>())
            _game.Click(toggle);
        Assert.True(_game.Loop.Speaker.Playing.First().Muted);
        Assert.Equal((false, false, false), Saved());

        _game.Click(popup.Object.FindAll<ToggleButton>().First());
        Assert.Equal((true, false, false), Saved());
    }

    [Fact]
    public void TheGameStandsStillUntilThePopupIsGoneHoweverItWasOpened()
    {
        var popup = _game.Open<SettingsPopup>();
        Assert.Equal(0, _game.Loop.Time.Scale);

        _game.Do(popup.Hide);
        _game.RunFrames(2);
        _game.Do(popup.Show);
        _game.RunSeconds(1);
        Assert.Equal(0, _game.Loop.Time.Scale);

        _game.Click(popup.CloseButton);
        _game.RunSeconds(1);
        Assert.Equal(1, _game.Loop.Time.Scale);
    }

    [Fact]
    public void ThePrivacyPolicySpeaksThePlayersLanguage()
    {
        foreach (var language in Enum.GetValues<LocalizationLanguage>())
        {
            _game.Do(() => LocalizationService.Instance.ChangeLanguage(language));
            _game.Do(_game.Service<SettingsManager>().OpenPrivacyPolicy);
            var page = File.ReadAllText(_game.Loop.Input.PageToOpen.Address);
            Assert.Contains($"<html lang=\"{language}\"".Replace('_', '-'), page);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoHasNoBrowserIsToldWhereThePageIs(bool hasBrowser)
    {
        _game.Do(_game.Service<SettingsManager>().OpenPrivacyPolicy);
        var page = _game.Loop.Input.PageToOpen;
        page.Answer(hasBrowser);
        _game.RunFrames(2);
        var toast = _game.Loop.Persistent.Find<Toast>()?.Object.Find<Label>().Text;
        Assert.Equal(hasBrowser ? null : $"The page could not be opened: {page.Address}", toast);
    }

    [Fact]
    public void LeavingABattleAsksFirstAndGivesItUp()
    {
        var ended = new List<StageEndedSignal>();
        _game.Find<WarningPopup>();
        _game.Do(() => Flow.ChangeState(GameState.Playing));
        _game.Data.chapters.endlessLevelIndex = 2;
        _game.Data.levelProgress.HasActiveGame = true;
        _game.Signals.Subscribe<StageEndedSignal>(ended.Add);

        _game.Open<SettingsPopup>();
        _game.Click(main_menu);
        _game.RunSeconds(0.5f);
        Assert.True(_game.Data.levelProgress.HasActiveGame);

        _game.Click(continue_anyways);
        Assert.Equal([new StageEndedSignal(false, -1, "Quit")], ended);
        Assert.False(_game.Data.levelProgress.HasActiveGame);

        _game.RunSeconds(0.1f);
        Assert.Equal(("Loading", 1), (_game.Loop.Scene.Name, _game.Loop.Time.Scale));
    }

    [Fact]
    public void ALanguageIsOnlyProposedUntilTheListCloses()
    {
        _game.Click(_game.Open<SettingsPopup>().Object.FindAll<Label>().First(label => label.Text == "English"));
        _game.RunSeconds(0.5f);

        var list = _game.Find<LocalizationLanguagesView>();
        _game.Click(list.Object.FindAll<LocalizationLanguageButton>().First(button => button.Language == LocalizationLanguage.fr));
        Assert.Equal("Settings", Title());

        _game.Click(list.CloseButton);
        Assert.Equal("Réglages", Title());
        Assert.Equal(LocalizationLanguage.fr, _game.Data.localization.language);
        _game.RunSeconds(1);
        Assert.True(_game.Find<SettingsPopup>().Shown);

        _game.Do(list.Show);
        Assert.Equal(LocalizationLanguage.fr, list.Object.FindAll<LocalizationLanguageButton>().First().Language);
    }

    private string Title() => _game.Find<SettingsPopup>().Object.FindAll<LocalizedRichText>().First().Text;

    private (bool, bool, bool) Saved() =>
        (_game.Data.audio.isSoundEnabled, _game.Data.audio.isMusicEnabled, _game.Data.haptic.isEnabled);
}
