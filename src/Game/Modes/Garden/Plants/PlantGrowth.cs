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

    protected override void OnCreated() => _plants.GrowthCompleted += OnGrowthCompleted;

    protected override void OnDestroyed() => _plants.GrowthCompleted -= OnGrowthCompleted;

    private void Become(PlantVisualPhase phase)
    {
        _plants.GetSave(_vase).displayedVisualPhase = phase;
        AudioManager.Instance.PlaySound(AudioType.PlantEvolution);
        _evolved.Play();
        Show();
    }

    private void OnGrowthCompleted(VaseIndex vase)
    {
        if (vase != _vase)
            return;

        AudioManager.Instance.PlaySound(AudioType.ResourceCollect);
        _completed.Play();
    }
}
