namespace Sproutmere.Pinball;

public enum LightPatternMode
{
    PingPongEvensOdds,
    Chaser,
    FillUp,
}

/// <summary>The lamps on both posts blink in a pattern, in another one each round.</summary>
public sealed class PinballLightPatternBlinker : Component
{
    private const float StepDuration = 0.5f;
    private const float FadeDuration = 0.3f;

    private Sprite[][] _pairs;
    private SignalBus _signalBus;
    private LightPatternMode _patternMode;
    private int _currentStep;

    public static PinballLightPatternBlinker Template(PinballMap map)
    {
        var blinker = new PinballLightPatternBlinker
        {
            _pairs = [.. map.SideLights.Select(pair => pair.Select(point =>
                new Sprite { Picture = Art.Get("pinball/light-side"), Look = new() { Alpha = 0 } }.Put(point.X, point.Y)).ToArray())],
        };
        return blinker.Put().With([.. blinker._pairs.SelectMany(pair => pair).Select(light => light.Object)]);
    }

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    /// <summary>Whether a pair of lamps is lit, counted from above.</summary>
    internal static bool IsLit(LightPatternMode mode, int pair, int step, int pairs) => mode switch
    {
        LightPatternMode.PingPongEvensOdds => pair % 2 == step % 2,
        LightPatternMode.Chaser => pair == step % pairs,
        _ => pair < step % (pairs + 1),
    };

    protected override void OnStarted()
    {
        _signalBus.Subscribe<LauncherStateChangedSignal>(signal =>
        {
            if (signal.StateType == LauncherStateType.Ready)
                (_patternMode, _currentStep) = ((LightPatternMode)(((int)_patternMode + 1) % 3), 0);
        });
        this.Sequence().Append(Step).Wait(StepDuration).Loops(-1);
    }

    private void Step()
    {
        for (var i = 0; i < _pairs.Length; i++)
        {
            var alpha = IsLit(_patternMode, i, _currentStep, _pairs.Length) ? 1 : 0;
            foreach (var light in _pairs[i])
                light.FadeTo(alpha, FadeDuration).Ease(Ease.InOutSine);
        }

        _currentStep++;
    }
}
