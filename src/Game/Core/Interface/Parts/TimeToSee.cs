using System.Numerics;

namespace Sproutmere;

/// <summary>
/// For buttons that come up by themselves and decide something for good. The pointer may just rest there: they answer only when the
/// player had time to see them, or a press to get on would press them.
/// </summary>
public sealed class TimeToSee : Component
{
    private const float Seconds = 0.35f; // nobody sees and presses something sooner
    private const float SecondsInHaste = 1; // then he means what has come, though he has never stopped
    private const float SecondsOfDoubleClick = 0.38f; // from press to press
    private const float SecondsToThink = 1.2f; // without a press, before an end

    private readonly Group _group = new();
    private double _cameAt;
    private float _haste; // seconds between the presses of somebody who doesn't look
    private Vector2 _pointer; // where it was as they came
    private bool _isHurried; // he was pressing there, and has neither stopped nor gone on to something else

    /// <summary>Whether they end something that can't be brought back. Then he has to stop in any case.</summary>
    public bool IsTheEnd { get; init; }

    /// <summary>What they decide about is new: he has to see that first.</summary>
    public void Begin() => Begin(Loop.Time.UnscaledSeconds, IsTheEnd ? SecondsToThink : PointerSystem.SecondsOfHaste);

    /// <summary>The same for what his last press has brought, if a glance is enough: then only a double click is too hasty.</summary>
    public void BeginBriefly() => Begin(Loop.Pointer.PressedAt, SecondsOfDoubleClick);

    protected override void OnCreated() => Object.Add(_group);

    protected override void OnEnabled() => Begin();

    protected override void OnUpdate()
    {
        _isHurried &= Loop.Pointer.HasJustPressedAt(_pointer, _haste);
        var seconds = !_isHurried ? Seconds : IsTheEnd ? float.PositiveInfinity : SecondsInHaste;
        if (Loop.Input is not { IsHeld: true, IsPressed: false }) // a press that began too soon stays so, however long it is held
            _group.Interactable |= Loop.Time.UnscaledSeconds >= _cameAt + seconds;
    }

    private void Begin(double cameAt, float haste) =>
        (_cameAt, _haste, _pointer, _isHurried, _group.Interactable) = (cameAt, haste, Loop.Pointer.Position, true, false);
}
