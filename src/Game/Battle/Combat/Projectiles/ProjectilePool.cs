namespace Sproutmere;

/// <summary>Keeps shots ready, so that nothing has to be made while all fire.</summary>
public sealed class ProjectilePool(BattleField field)
{
    private const int CopiesPerKind = 4;

    private static readonly ProjectileTable Table = ProjectileTable.Read();

    private readonly Dictionary<string, Pool<Projectile>> _poolMap = [];

    /// <summary>A shot of a kind, or null if there is no such kind. It still has to be placed, loaded and fired.</summary>
    public Projectile Pop(SoldierController owner, string template)
    {
        if (EnsurePool(template) is not { } pool)
            return null;

        var projectile = pool.Pop();
        projectile.SetOwner(owner);
        projectile.Object.Active = true;
        return projectile;
    }

    /// <summary>Makes the first shots of a kind ahead of time.</summary>
    public Pool<Projectile> EnsurePool(string template, int amount = CopiesPerKind)
    {
        if (template == null || !Table.Projectiles.TryGetValue(template, out var settings))
            return null;
        if (!_poolMap.TryGetValue(template, out var pool))
            _poolMap[template] = pool = new(() => Projectile.Template(settings), field.Object, amount);
        return pool;
    }
}
