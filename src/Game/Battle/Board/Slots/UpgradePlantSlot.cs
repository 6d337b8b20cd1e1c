namespace Sproutmere;

/// <summary>A slot whose soil raises the first plant on it by some merge levels.</summary>
public sealed class UpgradePlantSlot : PlantSlot
{
    // Over free soil, and at the corner of a blocker, which the player has to recognise
    private static readonly (Vector2 Place, float Scale) Open = (new(0, -20), 1.6f);
    private static readonly (Vector2 Place, float Scale) Closed = (new(-74, 44), 1.1f);

    private Sprite _sign;

    private bool HasUsedUpgrade
    {
        get;
        set
        {
            field = value;
            _sign.Object.Active = !value;
            Ground.Soil = value ? SoilType.Standard : Soil.type;
        }
    }

    public override void Initialize()
    {
        HasUsedUpgrade = false;
        base.Initialize();
    }

    public override void Place(Placeable placeable, bool playSound)
    {
        if (!HasUsedUpgrade && !IsOccupied())
        {
            HasUsedUpgrade = true;
            var plant = placeable.Settings;
            var level = Math.Min(plant.mergeLevel + Soil.upgradeLevel, MergeRule.HighestMergeLevel);
            placeable.Object.Destroy();
            placeable = PlaceableFactory.Create(Repository.GetSoldierSettingsForData(plant.soldierType, level));
        }

        base.Place(placeable, playSound);
    }

    public override SlotSaveData GetSaveData() => FillSaveData(new UpgradePlantSlotSaveData { hasUsedUpgrade = HasUsedUpgrade });

    public override void LoadSaveData(SlotSaveData saveData)
    {
        if (saveData is not UpgradePlantSlotSaveData data)
            return;

        HasUsedUpgrade = data.hasUsedUpgrade || data.placeableData != null; // what stands there has its levels already
        base.LoadSaveData(data);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Stand.With(_sign = new Sprite { Picture = Art.Get("board/soil-upgrade-sign") }.Put()
            .With(Ui.Label($"+{Soil.upgradeLevel}", 40).Put(0, 36))
            .Also(new Canvas { InWorld = true }));
        PutSign(Open);
    }

    protected override void OnClosed() => PutSign(Closed);

    protected override void OnUnlocked()
    {
        PutSign(Open);
        base.OnUnlocked();
    }

    private void PutSign((Vector2 Place, float Scale) sign) =>
        (_sign.Transform.LocalPoint, _sign.Transform.LocalScale) = (sign.Place, new(sign.Scale));
}
