namespace Sproutmere;

/// <summary>The ground of the battle, with all fighters, shots and their effects.</summary>
public sealed class BattleField : Component, ISceneService
{
    /// <summary>World units per unit of a figure.</summary>
    public const float FigureScale = 0.5f * BoardShape.StandingScale;

    private const float Wilderness = 12; // world units around the play area, through which enemies come; whoever gets farther away dies

    private readonly EffectPool _effects = new();

    public BattleFieldSettings Settings { get; } = BattleFieldSettings.Read();

    /// <summary>The area, in world units, in which enemies fight and can be knocked back.</summary>
    public Box PlayArea { get; set; }

    /// <summary>Whether the last enemy of the wave has fallen. What still bursts then does so for show.</summary>
    public bool IsWaveOver { get; private set; }

    public bool IsPaused { get; private set; }

    public static SceneObject Template()
    {
        var field = new BattleField();
        var effects = new SceneObject("Effects");
        effects.Transform.LocalScale = new(FigureScale);
        effects.Add(field._effects);
        var thing = new SceneObject("BattleField");
        thing.Add(effects);
        thing.Add(field);
        return thing;
    }

    public void Construct(SignalBus signalBus, BattleRules rules)
    {
        PlayArea = rules.BuildsDuringFight ? Settings.PlayAreaAboveCards : Settings.PlayArea;
        signalBus.Subscribe<GameplayPauseSignal>(signal => IsPaused = signal.IsPaused);
        signalBus.Subscribe<WaveEndedSignal>(_ => IsWaveOver = true);
        signalBus.Subscribe<WaveStateSignal>(_ => IsWaveOver = false);
    }

    /// <summary>Plays an effect of content/effects at a point of the world, at the scale of the figures.</summary>
    public Particles Play(string effect, Vector2 point, float rotation = 0) => _effects.Play(effect, point, rotation);

    public bool IsLost(Vector2 point) => !PlayArea.Grown(Wilderness).Contains(point);
}
