namespace Sproutmere.Garden;

/// <summary>What stands beside a growing plant: the time that it still needs, what it asks for, and its joy when it got that.</summary>
public sealed class PlantCare : Component
{
    private const float SecondsOfJoy = 1.6f; // after the spray; then come the tokens
    private const float SecondsOfFinalSmile = 1.5f;

    private readonly GrowthTimer _timer = GrowthTimer.Template();
    private readonly CareBubble _bubble = CareBubble.Template();
    private VaseIndex _vase;
    private Plant _plant;
    private PlantNeedType _need;
    private string _smile;
    private double _smilesUntil;
    private PlantManager _plants;
    private NeedManager _needs;
    private SunManager _sun;

    public bool IsSmiling => Loop.Time.Seconds < _smilesUntil;

    /// <summary>What the plant asks for, if the player can give it at once.</summary>
    public PlantNeedType Wish => _needs.CanStartNeedDrag(_need) ? _need : PlantNeedType.None;

    /// <summary>The player has tapped what it says.</summary>
    public event Action Answered { add => _bubble.Clicked += value; remove => _bubble.Clicked -= value; }

    public static PlantCare Template(VaseIndex vase, Plant plant)
    {
        var care = new PlantCare { _vase = vase, _plant = plant };
        return Ui.Area(care._timer.CentreAt(0, 98).Hidden(), care._bubble).Size(0).CentreAt(0, 0).Add(care);
    }

    public void Construct(PlantManager plants, NeedManager needs, SunManager sun) => (_plants, _needs, _sun) = (plants, needs, sun);

    /// <param name="isSilent">Something else has the player's attention.</param>
    /// <param name="top">How high the plant reaches.</param>
    public void Show(bool isSilent, bool showsTime, float top)
    {
        var need = _needs.GetActiveNeed(_vase);
        if (need == PlantNeedType.Water && _need != need)
            AudioManager.Instance.PlaySound(AudioType.WaterNeed);
        _need = need;
        _plant.Mood = need == PlantNeedType.None ? SeedlingMood.Calm : SeedlingMood.Sad;
        _plant.HasBugs = need == PlantNeedType.Spray;
        _timer.Object.Active = showsTime;
        _timer.Show(_plants.GetRemainingGrowthSeconds(_vase));
        _bubble.Show(need switch
        {
            _ when isSilent => null,
            PlantNeedType.Water => "icons/garden/water",
            PlantNeedType.Spray => "icons/garden/spray",
            _ => IsSmiling ? _smile : null,
        }, top);
    }

    public void Hide()
    {
        _need = PlantNeedType.None;
        _timer.Object.Active = false;
        _bubble.Show(null, 0);
    }

    protected override void OnCreated()
    {
        _needs.WaterApplied += OnWaterApplied;
        _needs.SprayApplied += OnSprayApplied;
        _sun.SunApplied += OnSunApplied;
    }

    protected override void OnDestroyed()
    {
        // They may still have news when the garden is left.
        _needs.WaterApplied -= OnWaterApplied;
        _needs.SprayApplied -= OnSprayApplied;
        _sun.SunApplied -= OnSunApplied;
    }

    private void OnWaterApplied(VaseIndex vase, int secondsBefore, int secondsNow)
    {
        if (vase != _vase)
            return;

        ShowSavedTime(secondsBefore, secondsNow);
        if (_plants.GetSave(vase).isSecondWaterCompleted)
            Smile("icons/emoji/happy", SecondsOfFinalSmile);
    }

    private void OnSprayApplied(VaseIndex vase, int tokens)
    {
        if (vase != _vase)
            return;

        AudioManager.Instance.PlaySound(AudioType.BonusGain);
        Smile("icons/garden/happy", SecondsOfJoy);
    }

    private void OnSunApplied(PlantTimeReductionResult result)
    {
        if (result.VaseIndex != _vase)
            return;

        ShowSavedTime(result.OldRemainingSeconds, result.NewRemainingSeconds);
        _plant.Rejoice();
    }

    private void ShowSavedTime(int secondsBefore, int secondsNow)
    {
        AudioManager.Instance.PlaySound(AudioType.BonusGain);
        _bubble.Wait();
        _timer.CountDown(secondsBefore, secondsNow);
    }

    private void Smile(string icon, float seconds) => (_smile, _smilesUntil) = (icon, Loop.Time.Seconds + seconds);
}
