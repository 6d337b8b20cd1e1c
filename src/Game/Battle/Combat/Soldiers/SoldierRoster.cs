namespace Sproutmere;

/// <summary>Says which class each fighter acts by. Whoever has no way of its own isn't listed.</summary>
public static class SoldierRoster
{
    /// <summary>Puts a fighter of a kind together.</summary>
    public static SceneObject Template(SoldierSettings settings) => SoldierController.Template(Create(settings), settings);

    private static SoldierController Create(SoldierSettings settings) => settings.type switch
    {
        _ when settings is EnemySettings => new EnemyController(),
        _ => new PlayerController(),
    };
}
