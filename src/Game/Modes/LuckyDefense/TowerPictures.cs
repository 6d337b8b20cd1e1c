namespace Sproutmere.LuckyDefense;

/// <summary>Prepares the pictures that the player sees first in a battle: the field, his heroes, and who comes in the first waves.</summary>
public sealed class TowerPictures(LuckyDefenseManager progress, SoldierManager soldiers)
{
    private const int FirstWaves = 4;

    public Task Preload()
    {
        var level = LevelRepository.Read().GetLevel(progress.CurrentLevel, progress.Seed);
        var heroes = soldiers.GetUnlockeds().Select(type => soldiers.GetVariantInfo(type).path);
        var enemies = level.Waves.Take(FirstWaves).SelectMany(wave => wave.SpawnInfos).Select(group => group.Enemy.Figure());
        return Task.WhenAll(
            Art.Preload([$"tower/field-{level.World}", $"tower/slot-{level.World}", "tower/burrow", "tower/circle-*", "tower/rank-2"]),
            Art.Preload(heroes.Concat(enemies).Distinct().Select(figure => new SceneObject(figure).Also(new Rig { Character = Cast.Get(figure) }))));
    }
}
