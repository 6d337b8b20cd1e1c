using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Particles on their way to an attractor, and the callbacks that wait for them. Every callback is sure to run.</summary>
partial class Effect
{
    private readonly Queue<(int Batch, Action Callback)> _waiting = [];

    /// <summary>Where its particles fly, if they are made to.</summary>
    public Attractor? Attractor { get; set; }

    /// <summary>What flies there, if not what the effect itself says: any icon.</summary>
    public Picture? Picture { get; set; }

    /// <summary>Counts the calls that wait for an arrival, so that each hears of its own particles.</summary>
    internal int Batch { get; private set; }

    /// <summary>The attractor's place as seen from here.</summary>
    internal Vector2? Target =>
        Attractor.Exists() && Attractor.Scene != null ? this.FromScreen(Attractor.ScreenBox.Centre) : null;

    private bool MayArrive
    {
        get
        {
            foreach (var emitter in _emitters)
            {
                if (emitter.Layer.Flight > 0 && (emitter.Count > 0 || IsPlaying && _time < emitter.Layer.LastBirth))
                    return true;
            }

            return false;
        }
    }

    /// <summary>
    /// Calls back when the first of the particles thrown from now on has arrived, in any case once: at the latest when the effect
    /// is over, cleared or out of sight.
    /// </summary>
    public void WhenArrived(Action callback)
    {
        if (!Show())
        {
            callback();
            return;
        }

        _isRunning = true;
        _waiting.Enqueue((++Batch, callback));
    }

    /// <summary>A particle has reached the attractor, and still counts as alive.</summary>
    internal void ReportArrival(int batch)
    {
        if (Attractor.Exists())
            Attractor.Report(this);
        CallBack(batch);
    }

    internal float FlightSeconds(float seconds) =>
        Target is { } target ? Attractor!.SecondsFor(Vector2.Distance(Transform.Point, target), seconds) : seconds;

    private void CallBack(int batch)
    {
        if (!_waiting.TryPeek(out var next) || next.Batch > batch)
            return;

        _waiting.Dequeue();
        try
        {
            next.Callback();
        }
        finally
        {
            CallBack(batch); // a fault of one must not keep the others waiting
        }
    }
}
