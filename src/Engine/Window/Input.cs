using System.Numerics;
using System.Text;

namespace Sproutmere.Engine;

/// <summary>
/// The player's pointer and keys as they are in this frame. The window feeds it; without a window, code does so
/// through the same methods.
/// </summary>
public sealed class Input(Clock? clock = null)
{
    private static readonly Vector2 Away = new(-100_000);
    private static readonly TimeSpan ShortestAbsence = TimeSpan.FromSeconds(10); // nobody is at another computer sooner

    private readonly Clock _clock = clock ?? new();

    private readonly Queue<(Vector2 Position, bool Held)> _pointerMoves = new();
    private (Vector2 Position, bool Held) _newPointer = (Away, false);
    private HashSet<Key> _pressedKeys = [], _newPressedKeys = [];
    private readonly HashSet<Key> _heldKeys = [];
    private readonly StringBuilder _newText = new();
    private int _waitingChanges; // presses and releases that no frame has shown yet
    private float _newWheel;
    private DateTime _pressedAt;
    private DateTime _touchedAt;
    private bool _isTouched; // since the last frame

    /// <summary>In screen units; far outside while the pointer is not over the window.</summary>
    public Vector2 Pointer { get; private set; } = Away;

    public bool IsPressed { get; private set; } // went down in this frame
    public bool IsHeld { get; private set; }
    public bool IsReleased { get; private set; } // went up in this frame
    public float Wheel { get; private set; } // notches in this frame, above 0 away from the player

    /// <summary>Whether the player has pressed again before a whole click of his was shown: his hand is quicker than the frames.</summary>
    public bool IsBehind => _waitingChanges > 2;

    /// <summary>Whether presses tell that somebody plays, as everywhere but on the title.</summary>
    public bool IsPlayable { get; set; } = true;

    /// <summary>Whether the player has pressed anything since the game began, except on the title.</summary>
    public bool IsInUse => _pressedAt != default;

    /// <summary>Whether that was so lately that he must still be here. The press with which he comes back doesn't count yet.</summary>
    public bool IsInHand => !IsLongAgo(_pressedAt) && !IsBack;

    /// <summary>Whether the player touches the game in this frame after leaving it alone for a while. He may have been at another computer.</summary>
    public bool IsBack { get; private set; }

    /// <summary>What the player typed in this frame while <see cref="TypingAt"/> is set; '\b' takes back a character.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>The place of the text field being typed in. The field sets and clears it.</summary>
    public Box? TypingAt { get; set; }

    public PointerShape PointerShape { get; set; }

    /// <summary>Takes the place of the system's pointer; its pivot is the point that hits.</summary>
    public Picture? PointerPicture { get; set; }

    public CopiedText Copied { get; internal set; } = new();

    /// <summary>The window opens it once.</summary>
    public OutsidePage? PageToOpen { get; set; }

    /// <summary>The player leaves the game. The window closes after this frame.</summary>
    public bool IsLeaving { get; set; }

    public bool IsKeyPressed(Key key) => _pressedKeys.Contains(key); // went down in this frame

    public bool IsKeyHeld(Key key) => _heldKeys.Contains(key);

    /// <summary>Begins a frame with all that was fed since the last one.</summary>
    public void NextFrame()
    {
        // One press or release a frame: the quickest click still shows its press and then its release, each where it happened.
        IsPressed = IsReleased = false;
        while (!IsPressed && !IsReleased && _pointerMoves.TryDequeue(out var move))
        {
            Pointer = move.Position;
            IsPressed = move.Held && !IsHeld;
            IsReleased = !move.Held && IsHeld;
            IsHeld = move.Held;
        }

        if (IsPressed || IsReleased)
            _waitingChanges--;
        (_pressedKeys, _newPressedKeys) = (_newPressedKeys, _pressedKeys);
        _newPressedKeys.Clear();
        (Wheel, _newWheel) = (_newWheel, 0);
        IsBack = _isTouched && IsLongAgo(_touchedAt);
        if (_isTouched)
            (_touchedAt, _isTouched) = (_clock.UtcNow, false);
        Typed = _newText.ToString();
        _newText.Clear();
    }

    public void MovePointer(Vector2 position) => FeedPointer(position, _newPointer.Held);

    public void TakePointerAway() => MovePointer(Away);

    public void Press() => FeedPointer(_newPointer.Position, true);

    public void Release() => FeedPointer(_newPointer.Position, false);

    public void Press(Key key)
    {
        NotePress();
        _isTouched = true;
        if (_heldKeys.Add(key))
            _newPressedKeys.Add(key);
    }

    public void Release(Key key) => _heldKeys.Remove(key);

    public void TurnWheel(float notches) => _newWheel += notches;

    public void Type(string text) => _newText.Append(text);

    // Also if the clock was set back since.
    private bool IsLongAgo(DateTime moment) => (_clock.UtcNow - moment).Duration() > ShortestAbsence;

    private void FeedPointer(Vector2 position, bool held)
    {
        if (held || _newPointer.Held) // also while he drags something, and as he lets go
            NotePress();
        if (held != _newPointer.Held)
            _waitingChanges++;
        _newPointer = (position, held);
        _pointerMoves.Enqueue(_newPointer);
        _isTouched = true;
    }

    private void NotePress()
    {
        if (IsPlayable)
            _pressedAt = _clock.UtcNow;
    }
}

public enum PointerShape
{
    Arrow,
    Hand,
}
