using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>Two farms of the same player, side by side. One of them goes on.</summary>
public sealed class FarmChoicePopup : IPopup, IOnDemand
{
    private readonly Label _info = Ui.Sentence("", 34);
    private readonly FarmCard _here = new(farm_on_device);
    private readonly FarmCard _there = new(farm_in_account);
    private CloudSaveManager _cloudSaveManager;
    private IStorage _storage;

    public static SceneObject Template() => Ui.Popup<FarmChoicePopup>(popup =>
    [
        Ui.Title(account_changed_title),
        popup._info,
        Ui.Row(24, Align.Stretch, popup._here.Face, popup._there.Face),
    ]);

    public void Construct(CloudSaveManager cloudSaveManager, IStorage storage) => (_cloudSaveManager, _storage) = (cloudSaveManager, storage);

    /// <summary>
    /// For a player who signs in. If he only was away for a moment, both farms look the same: then the one of his account goes on without
    /// a question, and the other stays on this device.
    /// </summary>
    public void AskAtLogin()
    {
        if (FarmFacts.Of(_storage.Data) == FarmFacts.Of(_cloudSaveManager.Rival))
            TakeRival();
        else
            Show();
    }

    protected override void OnInit()
    {
        _here.Button.Clicked += KeepFarm;
        _there.Button.Clicked += TakeRival;
    }

    protected override void OnBeforeShow()
    {
        _info.Text = LocalizationService.Get(_cloudSaveManager.IsSigningIn ? farm_choice_login_info : farm_choice_info);
        ShowFarms();
    }

    // Without an answer, nothing is sent, and he is asked again.
    protected override void OnHide() => _cloudSaveManager.ForgetLogin();

    private void ShowFarms()
    {
        _here.Show(_storage.Data, Loop.Clock.UtcNow, Loop.Clock);
        _there.Show(_cloudSaveManager.Rival, _cloudSaveManager.Rival.account.SavedAt, Loop.Clock);
    }

    private void KeepFarm()
    {
        _cloudSaveManager.KeepFarm();
        if (_cloudSaveManager.Rival != null)
        {
            ShowFarms(); // this computer had a third one
            return;
        }

        Hide();
        Toast.Show(LocalizationService.Get(google_play_games_login));
    }

    private void TakeRival()
    {
        try
        {
            _cloudSaveManager.TakeRival();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("The farm of the account can't be stored.", exception);
            Toast.Show(LocalizationService.Get(save_write_failed));
            return;
        }

        Hide();
        Scene.Popup<AccountChangedPopup>().Show(account_changed_info);
    }

    /// <summary>What the player knows his farm by.</summary>
    private readonly record struct FarmFacts(int Level, int Heroes, string Gems)
    {
        public static FarmFacts Of(Data farm) => new(
            farm.chapters.endlessLevelIndex,
            farm.soldier.unlockeds.Count,
            GameUtilities.ChangeMoneyFormat(farm.currency.currencies.Find(currency => currency.type == CurrencyType.Gem).amount));
    }

    private sealed class FarmCard
    {
        private const int MostHeroes = 3;
        private const float HeroHeight = 130;

        private readonly Row _heroes = Ui.Row(4);
        private readonly Label _level = Ui.Label("", 54);
        private readonly Label _heroCount = Ui.Words("", 36);
        private readonly Label _gems = Ui.Words("", 36);
        private readonly Label _date = Ui.Words("", 32);

        public FarmCard(LocalizationKey place) => Face = Ui.Column(16, Align.Stretch,
            Ui.Sentence(place, 34),
            _level,
            _heroes.Height(HeroHeight),
            Ui.TextRow(10, Ui.Image("icons/cards").Size(56), _heroCount, Ui.Image("icons/gem").Size(56), _gems),
            Ui.TextRow(10, Ui.Image("icons/calendar").Size(50), _date),
            Button).On("ui/panel-inset", new(20, 22, 20, 28)).Grow();

        public SceneObject Face { get; }
        public BaseButton Button { get; } = Ui.Button(Ui.Label(play_this_farm, 38));

        public void Show(Data farm, DateTime savedAt, Clock clock)
        {
            var (level, heroes, gems) = FarmFacts.Of(farm);
            (_level.Text, _heroCount.Text, _gems.Text) = (LocalizationService.Get(place_with_number, level), $"{heroes}", gems);
            _date.Text = $"{TimeZoneInfo.ConvertTimeFromUtc(savedAt, clock.Zone):g}";

            _heroes.Object.DestroyChildren();
            foreach (var slot in farm.deck.soldierSlots.Where(slot => !slot.IsEmpty()).Take(MostHeroes))
                _heroes.With(Ui.Area(Ui.Figure(((SoldierType)slot.type).Figure(), HeroHeight).At(bottom: 0)).Size(110, HeroHeight));
        }
    }
}
