namespace Sproutmere;

/// <summary>Creates shots in advance and reuses them, so that firing costs little.</summary>
public sealed class ProjectilePool(BattleField field)
{
    private const int CopiesPerKind = 4;

    private static readonly ProjectileTable Table = ProjectileTable.Read();

    private readonly Dictionary<string, Pool<Projectile>> _poolMap = [];

    /// <summary>A shot from the table, or null if it isn't there. The caller sets its place and effects, and fires it.</summary>
    public Projectile Pop(IBattler owner, string template)
    {
        if (EnsurePool(template) is not { } pool)
            return null;

        var projectile = pool.Pop();
        projectile.SetOwner(owner);
        projectile.Object.Active = true;
        return projectile;
    }

    /// <summary>Creates the first shots of a kind in advance.</summary>
    public Pool<Projectile> EnsurePool(string template, int amount = CopiesPerKind)
    {
        if (template == null || !Table.Projectiles.TryGetValue(template, out var settings))
            return null;
        if (!_poolMap.TryGetValue(template, out var pool))
            _poolMap[template] = pool = new(() => Projectile.Template(settings), field.Object, amount);
        return pool;
    }
}
