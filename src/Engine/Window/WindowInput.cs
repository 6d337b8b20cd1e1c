using System.Numerics;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Sproutmere.Engine;

/// <summary>Brings mouse and keyboard from a window to an input, and back what the game asks for there.</summary>
internal sealed unsafe class WindowInput(SDL_Window* window)
{
    private const ulong ShortestPause = 20_000_000; // nanoseconds between two presses of a hand

    private readonly SDL_Cursor* _arrow = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT);
    private readonly SDL_Cursor* _hand = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);
    private readonly PictureCursors _pictures = new(window);
    private readonly SharedCopiedText _copied = new();
    private PointerShape _pointerShape;
    private Picture? _pointerPicture;
    private Box? _typingAt;
    private ulong _pressedAt;

    public void Take(in SDL_Event happened, Viewport viewport, Input input)
    {
        switch (happened.Type)
        {
            case SDL_EVENT_MOUSE_MOTION:
                MovePointer(happened.motion.x, happened.motion.y, viewport, input);
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                if (happened.button.timestamp < _pressedAt + ShortestPause)
                    break; // some window managers pass a quick click on twice

                _pressedAt = happened.button.timestamp;
                MovePointer(happened.button.x, happened.button.y, viewport, input);
                input.Press();
                break;
            case SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                MovePointer(happened.button.x, happened.button.y, viewport, input);
                input.Release();
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                input.TurnWheel(happened.wheel.y);
                break;
            case SDL_EVENT_WINDOW_MOUSE_LEAVE:
                input.TakePointerAway();
                break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                input.Release(); // the real release may go to another window
                break;
            case SDL_EVENT_KEY_DOWN:
                PressKey(happened.key, input);
                break;
            case SDL_EVENT_KEY_UP when KeyOf(happened.key.key) is { } key:
                input.Release(key);
                break;
            case SDL_EVENT_TEXT_INPUT:
                input.Type(happened.text.GetText()!);
                break;
        }
    }

    /// <summary>Shows the pointer's shape, listens for text and opens pages, as the game asked for in its last step.</summary>
    public void ShowWishes(Viewport viewport, Input input)
    {
        input.Copied = _copied;
        if (input.PointerShape != _pointerShape || input.PointerPicture != _pointerPicture)
        {
            (_pointerShape, _pointerPicture) = (input.PointerShape, input.PointerPicture);
            var painted = _pointerPicture == null ? null : _pictures.Get(_pointerPicture);
            SDL_SetCursor(painted != null ? painted : _pointerShape == PointerShape.Hand ? _hand : _arrow);
        }

        if (input.TypingAt != _typingAt)
        {
            _typingAt = input.TypingAt;
            if (_typingAt is { } field)
                ListenForText(field, viewport);
            else
                SDL_StopTextInput(window);
        }

        if (input.PageToOpen is { } page)
        {
            input.PageToOpen = null;
            Browser.Open(page).Forget();
        }
    }

    private void MovePointer(float x, float y, Viewport viewport, Input input) =>
        input.MovePointer(viewport.ToUnits(new Vector2(x, y) * SDL_GetWindowPixelDensity(window)));

    private void PressKey(in SDL_KeyboardEvent pressed, Input input)
    {
        if (KeyOf(pressed.key) is not { } key)
            return;

        input.Press(key);
        if (_typingAt == null)
            return;

        if (key == Key.Backspace)
            input.Type("\b");
        else if (key == Key.V && (pressed.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0)
            input.Type(_copied.Text);
    }

    // The system puts its list of characters, for languages that need one, beside the field.
    private void ListenForText(Box field, Viewport viewport)
    {
        var density = SDL_GetWindowPixelDensity(window);
        var corner = Vector2.Transform(new(field.X, field.Top), viewport.ToPixels) / density;
        var size = field.Size * viewport.PixelsPerUnit / density;
        var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    private static Key? KeyOf(SDL_Keycode code) => (uint)code switch
    {
        >= SDLK_A and <= SDLK_Z => Key.A + (int)((uint)code - SDLK_A),
        >= SDLK_0 and <= SDLK_9 => Key.D0 + (int)((uint)code - SDLK_0),
        >= SDLK_F1 and <= SDLK_F12 => Key.F1 + (int)((uint)code - SDLK_F1),
        SDLK_ESCAPE => Key.Escape,
        SDLK_RETURN or SDLK_KP_ENTER => Key.Enter,
        SDLK_SPACE => Key.Space,
        SDLK_TAB => Key.Tab,
        SDLK_BACKSPACE => Key.Backspace,
        SDLK_LEFT => Key.Left,
        SDLK_RIGHT => Key.Right,
        SDLK_UP => Key.Up,
        SDLK_DOWN => Key.Down,
        SDLK_HOME => Key.Home,
        SDLK_END => Key.End,
        SDLK_PAGEUP => Key.PageUp,
        SDLK_PAGEDOWN => Key.PageDown,
        SDLK_LSHIFT or SDLK_RSHIFT => Key.Shift,
        SDLK_LCTRL or SDLK_RCTRL => Key.Control,
        _ => null,
    };
}
