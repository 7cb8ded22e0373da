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
    private readonly List<KeyboardKey> _pressed = [];
    private readonly Queue<int> _typed = new();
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
        // A click may leave the field that the letters before it were for.
        MouseButtons.Follow(ListenToKeys, (button, down, at) => Turn(button, down, at with { Y = _screen.Size.Y - at.Y }));
        // Once the window has changed its size, the library counts the mouse's points otherwise than the window's.
        if (!OperatingSystem.IsMacOS())
            Raylib.SetMouseScale(1, 1);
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
        // Also those that are up again, which are forgotten next.
        foreach ((var place, var known) in _held)
        {
            if (Raylib.IsKeyPressedRepeat(place))
                _input.KeyRepeats(known);
        }

        ListenToKeys();
        ListenToMouse();
    }

    private void ListenToMouse()
    {
        // From above, and on macOS in points of the desktop. A minimised window has none.
        var at = Raylib.GetMousePosition() * (OperatingSystem.IsMacOS() ? _screen.Size.X / Math.Max(Raylib.GetScreenWidth(), 1) : 1);
        at.Y = _screen.Size.Y - at.Y;
        // Whoever goes to another window lets go in this one, and only the library knows.
        Turn(MouseButton.Left, Raylib.IsMouseButtonDown(MouseButton.Left), at);
        Turn(MouseButton.Right, Raylib.IsMouseButtonDown(MouseButton.Right), at);
        Move(at);
        var wheel = Raylib.GetMouseWheelMove();
        if (wheel != 0)
            _input.TurnWheel(at, wheel);
    }

    private void Move(Vector2 at)
    {
        if (at != _mouse)
            _input.Move(0, _mouse = at);
    }

    private void Turn(MouseButton button, bool down, Vector2 at)
    {
        if (button == MouseButton.Left && down != _mouseDown)
        {
            _mouseDown = down;
            Move(at);
            if (down)
                _input.Press(0, at);
            else
                _input.Release(0, at);
        }
        else if (button == MouseButton.Right && down != _rightDown)
        {
            _rightDown = down;
            if (down)
                _input.KeyDown(Key.RightButton);
            else
                _input.KeyUp(Key.RightButton);
        }
    }

    private void ListenToKeys()
    {
        _pressed.Clear();
        // The list of pressed keys also has those that are up again already.
        for (var pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
            _pressed.Add((KeyboardKey)pressed);
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            _typed.Enqueue(character);
        // Characters come in a list of their own. Before a key that makes none, all were typed but those of the keys after it.
        var after = _pressed.Count(MakesCharacter);
        foreach (var key in _pressed)
        {
            if (MakesCharacter(key))
                after--;
            else
                Type(after);
            Press(key);
        }

        for (var i = _held.Count - 1; i >= 0; i--)
        {
            (var place, var known) = _held[i];
            if (Raylib.IsKeyDown(place))
                continue;
            _input.KeyUp(known);
            _held.RemoveAt(i);
        }

        Type(0);
    }

    /// <summary>Those of the printed keys and of the number pad.</summary>
    private static bool MakesCharacter(KeyboardKey key) => key is < KeyboardKey.Escape or (>= KeyboardKey.Kp0 and <= KeyboardKey.KpEqual and not KeyboardKey.KpEnter);

    private void Press(KeyboardKey key)
    {
        if (key == KeyboardKey.F11 || (key == KeyboardKey.Enter && (Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt))))
        {
            ScreenToggled?.Invoke();
            return;
        }

        // Who walks looks for a place on the keyboard, who copies for a letter.
        var control = s_controls.Exists(static c => Raylib.IsKeyDown(c));
        if ((!control || KeyboardLayout.LetterAt(key) is not { } known) && !s_keys.TryGetValue(key, out known))
            return;
        _input.KeyDown(known);
        if (!_held.Exists(held => held.Place == key))
            _held.Add((key, known));
    }

    /// <param name="rest">How many characters wait for their keys.</param>
    private void Type(int rest)
    {
        while (_typed.Count > rest)
        {
            var character = _typed.Dequeue();
            if (Rune.IsValid(character))
                _input.Type(new Rune(character).ToString());
        }
    }

    private sealed class DesktopClipboard : IClipboard
    {
        public string Text
        {
            // Null when nothing was copied yet.
            get => Raylib.GetClipboardText_() ?? "";
            set => Raylib.SetClipboardText(value);
        }
    }
}
