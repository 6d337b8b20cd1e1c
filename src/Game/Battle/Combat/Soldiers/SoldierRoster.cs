namespace Sproutmere;

/// <summary>Says which class each fighter acts by. Whoever has no way of its own isn't listed.</summary>
public static class SoldierRoster
{
    /// <summary>Puts a fighter of a kind together.</summary>
    /// <param name="figure">Its looks, if not those of its kind.</param>
    public static SceneObject Template(SoldierSettings settings, string figure = null) =>
        SoldierController.Template(Create(settings), settings, figure ?? settings.path);

    private static SoldierController Create(SoldierSettings settings) => settings.type switch
    {
        _ when settings is EnemySettings => new EnemyController(),
        _ => new PlayerController(),
    };
}
