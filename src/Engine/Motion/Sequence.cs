namespace Sproutmere.Engine;

/// <summary>
/// Plays tweens and calls one after another or side by side. However long a frame is, everything happens in its order.
/// Settle a part's length before adding it; calls are left out on the way back of a yoyo.
/// </summary>
public sealed class Sequence : Tween<Sequence>
{
    private readonly List<Part> _parts = []; // by their start
    private double _latestStart;
    private double _shown = Before;

    internal Sequence(object? target) : base(target) { }

    /// <summary>Adds a tween after everything else.</summary>
    public Sequence Append(Tween tween) => Insert(Length, tween);

    public Sequence Append(Action call) => Insert(Length, call);

    /// <summary>Adds a tween that starts together with what was added last.</summary>
    public Sequence Join(Tween tween) => Insert(_latestStart, tween);

    public Sequence Wait(float seconds)
    {
        _latestStart = Length;
        Length += seconds;
        return this;
    }

    /// <summary>Adds a tween that starts some seconds after the sequence.</summary>
    public Sequence Insert(double seconds, Tween tween)
    {
        var place = _parts.Count;
        while (place > 0 && _parts[place - 1].Start > seconds)
            place--;

        tween.IsPart = true;
        _parts.Insert(place, new(seconds, tween));
        _latestStart = seconds;
        Length = Math.Max(Length, seconds + tween.Total);
        return this;
    }

    public Sequence Insert(double seconds, Action call) => Insert(seconds, new Sequence(null).Then(call));

    internal override void Renew()
    {
        base.Renew();
        RenewParts();
    }

    internal override void End()
    {
        base.End();
        foreach (var part in _parts)
            part.Tween.End();
    }

    private protected override void BeginLoop()
    {
        if (LoopType == LoopType.Incremental)
            RenewParts();
        else
            Place(Before);
    }

    // Stops at each start on the way, so that every part finds what the earlier ones have left.
    private protected override void Advance(double seconds)
    {
        for (var i = 0; i < _parts.Count && IsReached(_parts[i].Start, seconds); i++)
        {
            if (_parts[i].Start > _shown)
                AdvanceParts(_parts[i].Start);
        }

        if (seconds > _shown)
            AdvanceParts(seconds);
    }

    private protected override void Place(double seconds)
    {
        for (var i = _parts.Count - 1; i >= 0 && _parts[i].Start >= seconds; i--)
            _parts[i].Tween.Rewind();
        for (var i = 0; i < _parts.Count && _parts[i].Start < seconds; i++)
            _parts[i].Tween.Show(Math.Min(seconds - _parts[i].Start, _parts[i].Tween.Total));
        _shown = seconds;
    }

    private void AdvanceParts(double seconds)
    {
        _shown = seconds;
        for (var i = 0; i < _parts.Count && IsReached(_parts[i].Start, seconds) && IsRunning; i++)
            _parts[i].Tween.Play(Math.Clamp(seconds - _parts[i].Start, 0, _parts[i].Tween.Total));
    }

    private void RenewParts()
    {
        foreach (var part in _parts)
            part.Tween.Renew();
        _shown = Before;
    }

    private readonly record struct Part(double Start, Tween Tween);
}
