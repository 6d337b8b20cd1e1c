namespace Sproutmere;

/// <summary>Knows all side modes and their requirements. The campaign isn't one of them, but also costs energy.</summary>
public sealed class GameModeManager(
    Lazy<IEnumerable<IGameModeModule>> modules, GameModeRepository repository, EnergySettings energy)
{
    private IGameModeModule[] _modules;

    // Created on first use, because modes need services that need this one.
    public IReadOnlyList<IGameModeModule> Modules => _modules ??= [.. modules.Value];

    /// <summary>The first mode that is part of the given ones, or nothing.</summary>
    public IGameModeModule Get(GameMode mode) => Modules.FirstOrDefault(module => mode.HasFlag(module.Mode));

    /// <summary>The mode, if it is of this kind: <see cref="IStagedGameMode"/>, for example.</summary>
    public T Get<T>(GameMode mode) where T : class => Get(mode) as T;

    public IGameModeModule GetByFeature(GameFeature feature) => Modules.FirstOrDefault(module => module.Feature == feature);

    /// <summary>The cards of the menu, in the order in which the modes open.</summary>
    public IReadOnlyList<GameModeData> GetGameModes() =>
        [.. repository.GameModes.OrderBy(card => GetLevelToActivate(card.GameMode))];

    public GameModeData GetGameModeData(GameMode mode) => repository.GameModes.FirstOrDefault(card => card.GameMode.HasFlag(mode));

    public bool IsActive(GameMode mode) => Get(mode)?.IsUnlocked == true;

    public int GetLevelToActivate(GameMode mode) => RulesOf(mode).UnlockLevel;

    public int GetEnergyToPlay(GameMode mode) =>
        Get(mode) == null && mode.HasFlag(GameMode.Default) ? energy.Main.EnergyToPlay : RulesOf(mode).EnergyCost;

    public float GetEnemyDifficultyMultiplier(GameMode mode) => RulesOf(mode).DifficultyMultiplier;

    public bool TryGetScene(GameMode mode, out Scenes scene)
    {
        var module = Get(mode);
        scene = module?.Scene ?? default;
        return module != null;
    }

    public bool IsAnyActive() => Modules.Any(module => module.IsUnlocked);

    /// <summary>Whether the player finds something new on the page of the modes.</summary>
    public bool IsAnyRecentlyActivated() => Modules.Any(module => module is { IsBattle: true, IsRecentlyUnlocked: true });

    public bool HasAnyNotification() => Modules.Any(module => module.IsUnlocked && module.HasNotification);

    /// <summary>From this level of the player on, there are side modes.</summary>
    public int GetFirstModeActivationLevel() =>
        Modules.Select(module => module.Settings.UnlockLevel).Append(int.MaxValue).Min();

    /// <summary>Leads to the mode's own menu, if it has one.</summary>
    public void OpenMenu(GameMode mode)
    {
        if (Get(mode)?.MenuScene is not { } scene)
            return;

        GameManager.Mode = mode;
        SceneLoader.LoadAsync(scene);
    }

    private SideModeSettings RulesOf(GameMode mode) => Get(mode)?.Settings ?? SideModeSettings.UNDEFINED;
}
