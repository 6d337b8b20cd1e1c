namespace Sproutmere;

/// <summary>
/// Two equal plants merge into one of the next level, and the merge spreads: neighbours grow too, and their blockers break.
/// </summary>
partial class PlantSlot
{
    public override bool TryMerge(PlaceableSettings settings, bool withNeighbors)
    {
        if (BaseController.IsDestroyed || !IsOccupied() || !SlottedPlaceable.CanMerge(settings))
            return false;

        Empty();
        Place(PlaceableFactory.Create(Repository.GetMerged(settings)), playSound: true);
        PlayMerged();
        if (!SlotsManager.IsOpponents && Plant.Settings is { mergedPlaceable: null, mergeLevel: PlaceableSettings.DiamondLevel } diamond)
            SignalBus.Fire(new SuperMergeSignal(diamond.soldierType));
        if (withNeighbors)
        {
            if (!SlotsManager.IsOpponents)
                SignalBus.Fire(new PlantMergeSignal(Plant));
            Spread();
        }

        return true;
    }

    // Dragging on this board is blocked while the sparks fly, because each may change the slot where it lands. Whoever merges quickly
    // doesn't wait for them: they land when he presses the next plant.
    private void Spread()
    {
        foreach (var neighbor in SlotsManager.GetMergeNeighbors(this, Plant.Settings))
        {
            if (!neighbor.IsBlocked() && !neighbor.IsOccupied())
                continue;

            LetDrag(false);
            var spark = _effects.PlayMergeProjectile(Contents.Transform.Point);
            spark.Sequence().Append(spark.Transform.JumpTo(neighbor.Contents.Transform.Point, SparkHeight, SparkSeconds).Ease(Ease.Linear))
                .Append(() =>
                {
                    _effects.PlayMergeProjectileImpact(spark.Transform.Point);
                    neighbor.NeighborMerged();
                })
                .Finally(() =>
                {
                    spark.Stop();
                    LetDrag(true);
                }).HurriesWithPress(from: 0);
        }
    }

    private void LetDrag(bool isAllowed)
    {
        if (!SlotsManager.IsOpponents)
            DragDropController.IsEnabled = isAllowed;
    }

    private void NeighborMerged()
    {
        if (IsBlocked())
            Blocker.ReduceBlocker(1, byHammer: false);
        else if (IsOccupied())
            TryMerge(SlottedPlaceable.Settings, withNeighbors: false);
    }
}
