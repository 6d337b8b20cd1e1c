using LevelEditor;

namespace Sproutmere;

/// <summary>Tries the moves of an opponent without a match, by what stands on his board after each of them.</summary>
internal sealed class PvPMoveTrial(PlaceableSettingsRepository placeables)
{
    private readonly Dictionary<SlotPlace, PlaceableSettings> _plants = [];

    public IReadOnlyDictionary<SlotPlace, PlaceableSettings> Plants => _plants;

    /// <returns>Whether the rules allow it, as far as it is about plants.</returns>
    public bool Play(PvPOpponentMove move) => move switch
    {
        PlantMove(var hero, var place) => placeables.GetSoldierSettingsForData(hero, mergeLevel: 0) is { } plant && TryTake(place, plant),
        MergeMove(var from, var to) => from != to && _plants.TryGetValue(from, out var plant) && TryTake(to, plant) && _plants.Remove(from),
        _ => true,
    };

    private bool TryTake(SlotPlace place, PlaceableSettings plant)
    {
        if (_plants.TryAdd(place, plant))
            return true;
        if (!MergeRule.Allows(_plants[place], plant))
            return false;

        Grow(place);
        foreach (var (clockwise, outwards) in _plants[place].SpreadSteps)
            Grow(place with { Ring = place.Ring + outwards, Index = (place.Index + clockwise) & (BoardShape.Sectors - 1) });
        return true;
    }

    private void Grow(SlotPlace place)
    {
        if (_plants.TryGetValue(place, out var plant))
            _plants[place] = placeables.GetMerged(plant);
    }
}
