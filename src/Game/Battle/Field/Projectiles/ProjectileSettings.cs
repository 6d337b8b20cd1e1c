namespace Sproutmere;

/// <summary>A kind of shot, from content/data/projectiles.json.</summary>
public sealed record ProjectileSettings
{
    /// <summary>From content/art. Each shot shows one of the pictures, which are separated by commas.</summary>
    public string Picture { get; init; }

    /// <summary>Each shot has one of these colours, which multiplies those of its picture. Without any, it looks as painted.</summary>
    public IReadOnlyList<Color> Colors { get; init; } = [];

    public float Size { get; init; } = 1;

    /// <summary>Degrees per second. Without a spin, the top of the picture points in the direction of the flight.</summary>
    public float Spin { get; init; }

    /// <summary>How fast it turns towards its target. 20 is almost at once.</summary>
    public float TurnSpeed { get; init; } = 20;

    /// <summary>Whether it continues through those it hits.</summary>
    public bool IsPiercing { get; init; }

    /// <summary>World units after which it disappears; 0 if it flies until it hits.</summary>
    public float Range { get; init; }

    /// <summary>The height of its arc on the way to a place on the ground, in world units.</summary>
    public float Arc { get; init; }

    /// <summary>The effects at the weapon, along its way and where it hits, from content/effects.</summary>
    public string Muzzle { get; init; }

    /// <inheritdoc cref="Muzzle"/>
    public string Trail { get; init; }

    /// <inheritdoc cref="Muzzle"/>
    public string Impact { get; init; } = "hit";

    public AudioType ImpactSound { get; init; } = AudioType.ArrowHit;

    internal Picture[] Pictures => field ??= [.. Picture.Split(',', StringSplitOptions.TrimEntries).Select(Art.Get)];
}

/// <summary>All kinds of shots by name. Fighters use the one named like their figure, unless their row names another.</summary>
public sealed record ProjectileTable
{
    private const string File = "data/projectiles.json";

    public IReadOnlyDictionary<string, ProjectileSettings> Projectiles { get; init; } = new Dictionary<string, ProjectileSettings>();

    public static ProjectileTable Read() => Settings.Read<ProjectileTable>("projectiles");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var projectiles = Read().Projectiles;
        return
        [
            .. from shot in projectiles
                from picture in shot.Value.Pictures
                where !Art.Exists(picture.Name)
                select new ContentFault(File, $"Projectiles.{shot.Key}.Picture", $"There is no picture '{picture.Name}'."),
            .. from shot in projectiles
                from effect in new[] { shot.Value.Muzzle, shot.Value.Trail, shot.Value.Impact }
                where effect != null && !EffectLibrary.Game.Names.Contains(effect)
                select new ContentFault(File, $"Projectiles.{shot.Key}", $"There is no effect '{effect}'."),
            .. from fighter in Table.Read<HeroRow>("heroes.csv").Select(hero => (hero.Type, hero.AttackType, hero.Projectile))
                    .Concat(Table.Read<EnemyRow>("enemies.csv").Select(enemy => (enemy.Type, enemy.AttackType, enemy.Projectile)))
                let shot = fighter.Projectile ?? fighter.Type.Figure()
                where fighter.AttackType == AttackType.Ranged && !projectiles.ContainsKey(shot)
                select new ContentFault(File, $"Projectiles.{shot}", $"{fighter.Type} has nothing to shoot."),
        ];
    }
}
