namespace Sproutmere.Farm;

/// <summary>
/// The farm. It shows the growing fields with all that can be done for them; while the player fertilizes or harvests, only what he
/// needs for that.
/// </summary>
public sealed partial class FarmPopup : IPopup, IOnDemand
{
    /// <summary>Of the lesson that explains the farm. Afterwards it can be read again here.</summary>
    public const string LessonId = "FarmGarden";

    private const float HudFadeDuration = 0.25f;
    private const float StoragePunchScale = 0.3f;
    private const float StoragePunchDuration = 0.35f;

    private FarmManager _farmManager;
    private FarmFieldManager _fields;
    private FarmInventoryManager _inventory;
    private IStorage _storage;
    private SignalBus _signalBus;

    /// <summary>Until new crops are planted.</summary>
    public bool IsHarvesting => _fields.GetCycleState().phase != FarmCyclePhase.Growing;

    protected override string ScreenName => "farm";

    protected override Action WayBack => GoBack;

    protected override bool FillsScreen => true;

    public void Construct(
        FarmManager farmManager, FarmFieldManager fields, FarmInventoryManager inventory, IStorage storage,
        SignalBus signalBus)
    {
        _farmManager = farmManager;
        _fields = fields;
        _inventory = inventory;
        _storage = storage;
        _signalBus = signalBus;
    }

    protected override void OnInit()
    {
        _backButton.Clicked += Hide;
        _fertilizeButton.Clicked += OpenFertilize;
        _storageButton.Clicked += () => Scene.Popup<FarmFeedPopup>().Show();
        _infoButton.Clicked += () => Scene.Popup<FarmInfoPopup>().Show();
        _signalBus.Subscribe<TutorialStepCompletedSignal>(_ => ShowInfoButton());
        _fertilizeOverlay.CloseRequested += CloseOverlays;
        _harvestOverlay.HarvestCompleted += OnHarvestCompleted;
        _fieldGrid.FieldTapped += OnFieldTapped;
    }

    protected override void OnEnabled()
    {
        _fields.CycleStateChanged += OnCycleStateChanged;
        _inventory.InventoryChanged += ShowStorageDot;
    }

    protected override void OnBeforeShow()
    {
        _farmManager.ResolveClocks();
        _fields.StartNextCycle(); // if all was harvested
        CloseOverlays();
        ShowStorageDot();
        ShowInfoButton();
        OnCycleStateChanged(_fields.GetCycleState());
    }

    protected override void OnShow()
    {
        AudioManager.Instance.StopMusic(AudioType.Music);
        AudioManager.Instance.PlayMusic(AudioType.FarmAmbiance);
    }

    // The harvest begins by itself, but not behind the player's back.
    protected override void OnUpdate()
    {
        if (_harvestOverlay.IsOpen || PopupManager.Instance.Front != this
            || _fields.GetCycleState().phase != FarmCyclePhase.HarvestReady)
            return;

        CloseOverlays();
        ShowHud(false);
        _harvestOverlay.Open();
    }

    protected override void OnDisabled()
    {
        _fields.CycleStateChanged -= OnCycleStateChanged;
        _inventory.InventoryChanged -= ShowStorageDot;
    }

    protected override void OnHide()
    {
        AudioManager.Instance.StopMusic(AudioType.FarmAmbiance);
        AudioManager.Instance.PlayMusic(AudioType.Music);
    }

    private void OpenFertilize()
    {
        if (_fields.GetCycleState().canFertilize && _fertilizeOverlay.Open())
            _hud.Object.Active = false;
    }

    private void CloseOverlays()
    {
        _fertilizeOverlay.Close();
        _harvestOverlay.Close();
        ShowHud(true);
    }

    private void ShowHud(bool isShown)
    {
        if (isShown && !_hud.Object.Active)
        {
            _hud.Alpha = 0;
            _hud.FadeTo(1, HudFadeDuration).Unscaled();
        }

        _hud.Object.Active = _tray.Active = isShown;
    }

    private void GoBack()
    {
        if (_fertilizeOverlay.IsOpen)
            CloseOverlays();
        else
            Hide();
    }

    private void OnFieldTapped(int fieldIndex)
    {
        if (_fertilizeOverlay.IsOpen)
            _fertilizeOverlay.TrySelectTarget(fieldIndex);
        else
            _fieldGrid.SetSelectedField(fieldIndex == _fieldGrid.SelectedIndex ? FarmFieldGridView.NoSelection : fieldIndex);
    }

    private void OnHarvestCompleted()
    {
        CloseOverlays();
        _harvestDrops.DeliverTo(_storageButton, onArrived: () => BumpStorage(StoragePunchScale / 3), onDelivered: () =>
        {
            BumpStorage(StoragePunchScale);
            AudioManager.Instance.PlaySound(AudioType.FarmPlantGrowth);
            _fields.StartNextCycle();
        });
    }

    private void BumpStorage(float strength)
    {
        _storageButton.Transform.KillTweens(complete: true);
        _storageButton.Transform.PunchScale(strength, StoragePunchDuration);
    }

    private void ShowStorageDot() => _storageNotification.IsOn = _inventory.HasStock;

    private void ShowInfoButton() => _infoButton.Object.Active =
        _storage.Data.tutorial.tutorialSaves.Exists(lesson => lesson.chainID == LessonId && lesson.IsComplete);

    private void OnCycleStateChanged(FarmCycleState state) => _fertilizeButton.IsGrey = !state.canFertilize;
}
