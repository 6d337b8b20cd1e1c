namespace Sproutmere.Garden;

/// <summary>The plant in a pot, which grows before the player's eyes.</summary>
public sealed class PlantGrowth : Component
{
    private readonly Particles _evolved = new("leaf-burst");
    private readonly Particles _completed = new("level-up");
    private VaseIndex _vase;
    private VasePot _pot;
    private PlantManager _plants;

    public static PlantGrowth Template(VaseIndex vase, VasePot pot)
    {
        var growth = new PlantGrowth { _vase = vase, _pot = pot };
        return new SceneObject("Growth").With(growth._evolved.Put(0, 170), growth._completed.Put(0, 170)).Add(growth);
    }

    public void Construct(PlantManager plants) => _plants = plants;

    /// <summary>Shows the plant as the player knows it, and lets it grow if it is further by now.</summary>
    public void Show()
    {
        var (save, plant) = (_plants.GetSave(_vase), _pot.Plant);
        if (plant.IsEvolving)
            return;

        var phase = save.displayedVisualPhase;
        if (plant.Phase != phase)
            _pot.Show(phase, save.soldierType, _plants.GetLook(save.soldierType));
        if (_plants.GetVisualPhase(_vase) is var next && next > phase)
            plant.Evolve(() => Become(next));
    }

    protected override void OnCreated() => _plants.GrowthCompleted += CelebrateIfRipe;

    protected override void OnDestroyed() => _plants.GrowthCompleted -= CelebrateIfRipe;

    private void Become(PlantVisualPhase phase)
    {
        _plants.GetSave(_vase).displayedVisualPhase = phase;
        AudioManager.Instance.PlaySound(AudioType.PlantEvolution, dontDuplicate: true);
        _evolved.Play();
        Show();
        CelebrateIfRipe(_vase);
    }

    // Called when its time is over and when the player sees it grown up: the later one counts. Several plants that became ripe
    // while he was away sound as one.
    private void CelebrateIfRipe(VaseIndex vase)
    {
        if (vase != _vase || !_plants.IsGrowthCompleted(_vase))
            return;

        AudioManager.Instance.PlaySound(AudioType.ResourceCollect, dontDuplicate: true);
        _completed.Play();
    }
}
