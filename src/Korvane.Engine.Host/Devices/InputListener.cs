namespace Korvane.Engine.Host;

using System.Numerics;
using System.Text;
using Raylib_cs;

/// <summary>
/// Reports the mouse and the keys to the world, as often as it is asked to listen. A touch screen arrives as the mouse:
/// a desktop window knows one pointer, however many fingers touch it.
/// </summary>
internal sealed class InputListener
{
    private static readonly Dictionary<KeyboardKey, Key> s_keys = new()
    {
        [KeyboardKey.Enter] = Key.Enter,
        [KeyboardKey.KpEnter] = Key.Enter,
        [KeyboardKey.Escape] = Key.Escape,
        [KeyboardKey.Backspace] = Key.Backspace,
        [KeyboardKey.Delete] = Key.Delete,
        [KeyboardKey.Tab] = Key.Tab,
        [KeyboardKey.Left] = Key.Left,
        [KeyboardKey.Right] = Key.Right,
        [KeyboardKey.Up] = Key.Up,
        [KeyboardKey.Down] = Key.Down,
        [KeyboardKey.Home] = Key.Home,
        [KeyboardKey.End] = Key.End,
        [KeyboardKey.PageUp] = Key.PageUp,
        [KeyboardKey.PageDown] = Key.PageDown,
        [KeyboardKey.Space] = Key.Space,
        [KeyboardKey.LeftShift] = Key.Shift,
        [KeyboardKey.RightShift] = Key.Shift,
        [KeyboardKey.LeftControl] = Key.Control,
        [KeyboardKey.RightControl] = Key.Control,
        [KeyboardKey.LeftSuper] = Key.Control,
        [KeyboardKey.RightSuper] = Key.Control,
    };

    private static readonly List<KeyboardKey> s_controls = [KeyboardKey.LeftControl, KeyboardKey.RightControl, KeyboardKey.LeftSuper, KeyboardKey.RightSuper];

    private readonly InputService _input;
    private readonly Screen _screen;
    private readonly List<(KeyboardKey Place, Key Known)> _held = [];
    private Vector2 _mouse;
    private bool _mouseDown, _rightDown;

    static InputListener()
    {
        for (var i = 0; i < 10; i++)
            s_keys.Add(KeyboardKey.Zero + i, Key.D0 + i);
        for (var i = 0; i < 26; i++)
            s_keys.Add(KeyboardKey.A + i, Key.A + i);
        for (var i = 0; i < 12; i++)
            s_keys.Add(KeyboardKey.F1 + i, Key.F1 + i);
    }

    public InputListener(World world)
    {
        _input = world.Use<InputService>();
        _input.Clipboard = new DesktopClipboard();
        _screen = world.Use<Screen>();
    }

    /// <summary>The player asked for the whole screen, or for the window again.</summary>
    public event Action? ScreenToggled;

    /// <summary>The player wants to close the window.</summary>
    public bool CloseAsked { get; private set; }

    public void Listen()
    {
        if (!Raylib.IsWindowReady())
            return;
        Raylib.PollInputEvents();
        // The next poll forgets it.
        CloseAsked |= Raylib.WindowShouldClose();
        ListenToMouse();
        ListenToKeys();
    }

    private void ListenToMouse()
    {
        // Points of the desktop from above become pixels from below. A minimised window has none.
        var at = Raylib.GetMousePosition() * _screen.Size.X / Math.Max(Raylib.GetScreenWidth(), 1);
        at.Y = _screen.Size.Y - at.Y;
        if (at != _mouse)
            _input.Move(0, _mouse = at);
        var wheel = Raylib.GetMouseWheelMove();
        if (wheel != 0)
            _input.TurnWheel(at, wheel);
        bool right = Raylib.IsMouseButtonDown(MouseButton.Right);
        if (right != _rightDown)
        {
            _rightDown = right;
            if (right)
                _input.KeyDown(Key.RightButton);
            else
                _input.KeyUp(Key.RightButton);
        }

        bool down = Raylib.IsMouseButtonDown(MouseButton.Left);
        if (down == _mouseDown)
            return;
        _mouseDown = down;
        if (down)
            _input.Press(0, at);
        else
            _input.Release(0, at);
    }

    private void ListenToKeys()
    {
        // The list of pressed keys also has those that are up again already.
        for (var pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            var key = (KeyboardKey)pressed;
            if (key == KeyboardKey.F11 || (key == KeyboardKey.Enter && (Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt))))
            {
                ScreenToggled?.Invoke();
                continue;
            }

            // Who walks looks for a place on the keyboard, who copies for a letter.
            var control = s_controls.Exists(static c => Raylib.IsKeyDown(c));
            if ((!control || KeyboardLayout.LetterAt(key) is not { } known) && !s_keys.TryGetValue(key, out known))
                continue;
            _input.KeyDown(known);
            if (!_held.Exists(held => held.Place == key))
                _held.Add((key, known));
        }

        for (var i = _held.Count - 1; i >= 0; i--)
        {
            (var place, var known) = _held[i];
            if (Raylib.IsKeyPressedRepeat(place))
                _input.KeyRepeats(known);
            if (Raylib.IsKeyDown(place))
                continue;
            _input.KeyUp(known);
            _held.RemoveAt(i);
        }

        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(character))
                _input.Type(new Rune(character).ToString());
        }
    }

    private sealed class DesktopClipboard : IClipboard
    {
        public string Text
        {
            get => Raylib.GetClipboardText_();
            set => Raylib.SetClipboardText(value);
        }
    }
}
