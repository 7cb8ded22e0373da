using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// A field to type into. Enter ends the editing as a phone's keyboard does with its Done key, Escape as with Cancel.
/// </summary>
public class TextInput : UiControl, IPointerDrag
{
    private const float Blink = 0.5f;

    private string _textBefore = "";
    private int _caret, _anchor;
    private float _blink;
    private bool _ending;

    /// <summary>Shows the text. In a masked parent it moves so that the caret stays in sight.</summary>
    public UiText? Label { get; set; }

    /// <summary>Shows while the text is empty.</summary>
    public SceneObject? Placeholder { get; set; }

    /// <summary>The most UTF-16 units that fit in; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>On: Shift and Enter begin a new line.</summary>
    public bool MultiLine { get; set; }

    /// <summary>
    /// Asked about each new character with the text, its place and itself; answers the character to insert or '\0'.
    /// </summary>
    public Func<string, int, char, char>? Validation { get; set; }

    /// <summary>Hears of every change, also of one made by code.</summary>
    public ValueListeners<string> Changed { get; set; } = new();

    /// <summary>Hears the text when the editing ends, however it does.</summary>
    public ValueListeners<string> Ended { get; set; } = new();

    /// <summary>How the last editing stands or ended; none before the first.</summary>
    [NotCopied]
    public KeyboardStatus? Keyboard { get; private set; }

    /// <summary>Whether the last editing was given up, which brought the old text back.</summary>
    public bool WasCancelled => Keyboard == KeyboardStatus.Cancelled;

    public bool IsEditing { get; private set; }

    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (Limit > 0 && value.Length > Limit)
                value = value[..Limit];
            if (field == value)
                return;
            field = value;
            _caret = Math.Min(_caret, value.Length);
            _anchor = Math.Min(_anchor, value.Length);
            Show();
            if (Owner is { IsTemplate: false })
                Changed.Tell(value);
        }
    } = "";

    /// <summary>The character before which the caret stands.</summary>
    [NotCopied]
    public int Caret { get => _caret; set => MoveCaret(value, select: false); }

    /// <summary>From the first selected character to the one after the last.</summary>
    public (int From, int To) Selection => (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));

    internal bool ShowsCaret => IsEditing && _blink < Blink;

    public void Select(int from, int to)
    {
        MoveCaret(from, select: false);
        MoveCaret(to, select: true);
    }

    /// <summary>Starts the editing, as a tap does.</summary>
    public void Focus()
    {
        if (Answers)
            World.Use<InputService>().Focus = this;
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        Focus();
        Point(pointer, select: false);
    }

    public void OnBeginDrag(Pointer pointer)
    {
    }

    public void OnDrag(Pointer pointer) => Point(pointer, select: true);

    public void OnEndDrag(Pointer pointer)
    {
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (Label != null)
            Label.Tags = false;
        Show();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        if (IsEditing)
            EndEditing();
        TellEnd();
    }

    protected internal override void OnLateFrame()
    {
        TellEnd();
        if (!IsEditing)
            return;
        bool shown = ShowsCaret;
        _blink = (_blink + World.Clock.UnscaledDelta) % (2 * Blink);
        if (shown != ShowsCaret)
            Label?.ShowEditing(this);
        KeepCaretInSight();
    }

    internal void BeginEditing()
    {
        IsEditing = true;
        Keyboard = KeyboardStatus.Visible;
        _textBefore = Text;
        _caret = _anchor = Text.Length;
        _blink = 0;
        Label?.ShowEditing(this);
    }

    internal void EndEditing()
    {
        if (!IsEditing)
            return;
        IsEditing = false;
        _ending = true;
        if (Keyboard == KeyboardStatus.Visible)
            Keyboard = KeyboardStatus.LostFocus;
        _anchor = _caret;
        Label?.ShowEditing(null);
    }

    internal void TakeCharacter(char character)
    {
        if (!char.IsControl(character))
            Insert([character]);
    }

    internal void TakeKey(Key key, bool shift, bool control)
    {
        (int from, int to) = Selection;
        switch (key)
        {
            case Key.Enter when shift && MultiLine:
                Insert("\n");
                break;
            case Key.Enter:
                End(KeyboardStatus.Done);
                break;
            case Key.Escape:
                Text = _textBefore;
                End(KeyboardStatus.Cancelled);
                break;
            case Key.Backspace:
                Remove(from < to ? from : Step(_caret, -1), to);
                break;
            case Key.Delete:
                Remove(from, from < to ? to : Step(_caret, 1));
                break;
            case Key.Left:
                MoveCaret(from < to && !shift ? from : Step(_caret, -1), shift);
                break;
            case Key.Right:
                MoveCaret(from < to && !shift ? to : Step(_caret, 1), shift);
                break;
            case Key.Up:
                MoveCaret(Label?.CharacterBeside(_caret, -1) ?? 0, shift);
                break;
            case Key.Down:
                MoveCaret(Label?.CharacterBeside(_caret, 1) ?? Text.Length, shift);
                break;
            case Key.Home:
                MoveCaret(0, shift);
                break;
            case Key.End:
                MoveCaret(Text.Length, shift);
                break;
            case Key.A when control:
                Select(0, Text.Length);
                break;
            case Key.C or Key.X when control && from < to:
                World.Use<InputService>().Clipboard.Text = Text[from..to];
                if (key == Key.X)
                    Remove(from, to);
                break;
            case Key.V when control:
                Insert(World.Use<InputService>().Clipboard.Text);
                break;
        }
    }

    private void End(KeyboardStatus how)
    {
        Keyboard = how;
        World.Use<InputService>().Focus = null;
    }

    /// <summary>After a subclass has seen how the editing ended.</summary>
    private void TellEnd()
    {
        if (!_ending)
            return;
        _ending = false;
        Ended.Tell(Text);
    }

    /// <summary>Puts characters in the selection's place, as far as they are allowed and fit.</summary>
    private void Insert(ReadOnlySpan<char> characters)
    {
        (int from, int to) = Selection;
        Remove(from, to);
        foreach (char added in characters)
        {
            char character = added == '\r' || (added == '\n' && !MultiLine) ? '\0' : Validate(added);
            if (character == '\0' || (Limit > 0 && Text.Length >= Limit))
                continue;
            int place = _caret;
            Text = Text.Insert(place, character.ToString());
            MoveCaret(place + 1, select: false);
        }
    }

    private char Validate(char character)
    {
        if (Validation == null)
            return character;
        foreach (Func<string, int, char, char> rule in Delegate.EnumerateInvocationList(Validation))
        {
            character = rule(Text, _caret, character);
            if (character == '\0')
                break;
        }

        return character;
    }

    private void Remove(int from, int to)
    {
        if (from >= to)
            return;
        _caret = _anchor = from;
        Text = Text.Remove(from, to - from);
        MoveCaret(from, select: false);
    }

    /// <summary>The next place in a direction; both halves of a character count as one.</summary>
    private int Step(int place, int way)
    {
        int next = Math.Clamp(place + way, 0, Text.Length);
        return next > 0 && next < Text.Length && char.IsSurrogatePair(Text[next - 1], Text[next]) ? next + way : next;
    }

    private void MoveCaret(int place, bool select)
    {
        _caret = Math.Clamp(place, 0, Text.Length);
        if (!select)
            _anchor = _caret;
        _blink = 0;
        if (IsEditing)
            Label?.ShowEditing(this);
    }

    private void Point(Pointer pointer, bool select)
    {
        if (IsEditing && Label != null && Label.Rect.FromScreen(pointer.Position, pointer.Camera) is { } point)
            MoveCaret(Label.CharacterAt(point - Label.Rect.Corner), select);
    }

    private void Show()
    {
        if (Label != null)
            Label.Text = Text;
        if (Placeholder != null)
            Placeholder.Active = Text.Length == 0;
    }

    private void KeepCaretInSight()
    {
        if (Label is not { Wrap: false, Rect: { Parent: UiRect frame } rect })
            return;
        float caret = rect.LocalPosition.X + rect.Corner.X + Label.PlaceOf(_caret, out _).X;
        float left = frame.Corner.X, right = left + frame.Width;
        float way = caret > right ? right - caret : caret < left ? left - caret : 0;
        if (way != 0)
            rect.AnchoredPosition += new Vector2(way, 0);
    }
}

/// <summary>What a phone tells about its keyboard. Keys of a computer count as its keys.</summary>
public enum KeyboardStatus
{
    Visible,
    Done,
    Cancelled,
    LostFocus,
}
