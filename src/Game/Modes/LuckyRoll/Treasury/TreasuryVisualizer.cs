namespace Sproutmere.LuckyRoll;

/// <summary>The lights around the treasury. They take turns, and blink all together when it pays out.</summary>
public sealed class TreasuryVisualizer : Component
{
    private const float StepDelay = 0.45f; // seconds
    private const float ClaimBlinkDelay = 0.12f;
    private const int ClaimBlinks = 11;

    private readonly List<Image> _lights = [];
    private int _step;
    private int _blinksLeft;
    private float _secondsToStep;

    public static TreasuryVisualizer Template(IReadOnlyList<Vector2> places) => Ui.View<TreasuryVisualizer>(view =>
    {
        view._lights.AddRange(places.Select(place => Ui.Image("dice/treasury-light").CentreAt(place.X, place.Y)));
        return Ui.Area([.. view._lights]);
    });

    public void PlayRewardClaimPattern() => (_blinksLeft, _secondsToStep) = (ClaimBlinks, 0);

    protected override void OnUpdate()
    {
        _secondsToStep -= Loop.Time.Delta;
        if (_secondsToStep > 0)
            return;

        var isBlinking = _blinksLeft > 0;
        _secondsToStep = isBlinking ? ClaimBlinkDelay : StepDelay;
        _step++;
        for (var i = 0; i < _lights.Count; i++)
            _lights[i].Object.Active = isBlinking ? _blinksLeft % 2 == 1 : (i + _step) % 2 == 0;
        if (isBlinking)
            _blinksLeft--;
    }
}
