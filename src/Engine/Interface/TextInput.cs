using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Sproutmere.Engine;

/// <summary>A line that the player types. A click begins it, Enter or a press elsewhere ends it.</summary>
public sealed class TextInput : PointerArea
{
    private const float CaretWidth = 4;

    private static readonly Color Marker = Color.Parse("#3A8DFF").WithAlpha(0.35f);

    private readonly TextBlock _beforeCaret = new();
    private string _text = "";
    private int _caret;
    private bool _isAllMarked; // the next letter takes its place
    private double _caretSeconds;

    /// <summary>The player typed. Not raised when code sets the text.</summary>
    public event Action? Changed;

    /// <summary>The player pressed Enter.</summary>
    public event Action? Submitted;

    [AllowNull]
    public string Text
    {
        get => _text;
        set
        {
            _text = value ?? "";
            MoveCaret(_text.Length);
            ShowText();
        }
    }

    public int MostCharacters { get; set; } = 40;

    /// <summary>Shows what was typed.</summary>
    public Label Line { get; set; } = null!;

    /// <summary>Shown as long as nothing has been typed.</summary>
    public Label? Hint { get; set; }

    public bool IsTyping { get; private set; }

    public override bool ShowsHand => IsInteractable;

    public void StartTyping()
    {
        IsTyping = true;
        MoveCaret(_caret);
        Loop.Input.TypingAt = Object.ScreenBox;
        Loop.Back.Enter(this, StopTyping);
    }

    public void StopTyping()
    {
        if (!IsTyping)
            return;

        IsTyping = _isAllMarked = false;
        Loop.Input.TypingAt = null;
        Loop.Back.Leave(this);
    }

    public override void DrawAfterChildren(Painter painter)
    {
        if (_isAllMarked)
            painter.DrawBox(Line.TextBox, Marker, Line.Rect.ToWorld);
        if (!IsTyping || _isAllMarked || _caretSeconds % 1 > 0.5)
            return;

        _beforeCaret.Style = Line.Style;
        _beforeCaret.Text = TextTags.Escape(_text[.._caret]);
        var height = Line.Style.Size;
        var left = Line.TextBox.X + _beforeCaret.Box.Width;
        painter.DrawBox(new(left, Line.TextBox.Centre.Y - height / 2, CaretWidth, height), Line.Style.Fill.TopLeft, Line.Rect.ToWorld);
    }

    protected internal override void OnClicked()
    {
        StartTyping();
        base.OnClicked();
    }

    protected override void OnUpdate()
    {
        if (!IsTyping)
            return;

        _caretSeconds += Loop.Time.UnscaledDelta;
        var input = Loop.Input;
        if (input.Typed.Length > 0)
            Take(input.Typed);
        if (input.IsKeyPressed(Key.Left))
            MoveCaret(_caret - 1);
        if (input.IsKeyPressed(Key.Right))
            MoveCaret(_caret + 1);
        if (input.IsKeyPressed(Key.Home))
            MoveCaret(0);
        if (input.IsKeyPressed(Key.End))
            MoveCaret(_text.Length);
        if (input.IsKeyPressed(Key.A) && input.IsKeyHeld(Key.Control))
            _isAllMarked = _text.Length > 0;

        if (input.IsKeyPressed(Key.Enter))
        {
            StopTyping();
            Submitted?.Invoke();
        }
        else if (input.IsPressed && Loop.Pointer.Over != this)
            StopTyping();
    }

    protected override void OnDisabled() => StopTyping();

    private void Take(string typed)
    {
        var before = _text;
        foreach (var character in typed.EnumerateRunes())
        {
            if (character.Value == '\b' || _isAllMarked && !Rune.IsControl(character))
                TakeBack();
            if (!Rune.IsControl(character) && _text.Length + character.Utf16SequenceLength <= MostCharacters)
            {
                _text = _text.Insert(_caret, character.ToString());
                _caret += character.Utf16SequenceLength;
            }
        }

        if (_text == before)
            return;
        ShowText();
        Changed?.Invoke();
    }

    private void TakeBack()
    {
        var (start, end) = _isAllMarked ? (0, _text.Length) : (_caret - 1, _caret);
        MoveCaret(start);
        _text = _text.Remove(_caret, end - _caret);
    }

    private void MoveCaret(int place)
    {
        // A sign of two characters, such as an emoji, is never cut in two.
        if (place > 0 && place < _text.Length && char.IsLowSurrogate(_text[place]))
            place += place < _caret ? -1 : 1;
        _caret = Math.Clamp(place, 0, _text.Length);
        _caretSeconds = 0;
        _isAllMarked = false;
    }

    private void ShowText()
    {
        Line.Text = TextTags.Escape(_text);
        Hint?.Object.Active = _text.Length == 0;
    }
}
