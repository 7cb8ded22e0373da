namespace Korvane.Engine;

using System.Numerics;
using System.Text;

/// <summary>
/// A field to type into. Enter ends the editing as a phone's keyboard does with its Done key, Escape as with Cancel, and
/// Tab goes on to the next field of the canvas.
/// </summary>
public class TextInput : UiControl, IPointerDrag
{
    internal const float CaretWidth = 3;

    private const float Blink = 0.5f, SecondsBetweenTaps = 0.4f;

    private string _textBefore = "";
    private int _caret, _anchor, _taps;
    private float _blink, _shift;
    private double _lastTap;
    private bool _ending;

    /// <summary>
    /// Shows the text. One that is longer than it moves with the caret and goes back to its beginning after the editing;
    /// a masked parent cuts it off.
    /// </summary>
    public UiText? Label { get; set; }

    /// <summary>Shows while the player types here.</summary>
    public SceneObject? FocusMark { get; set; }

    /// <summary>For what is replaced rather than mended, such as an address: the first touch selects everything, and Escape brings the old text back.</summary>
    public bool SelectsAll { get; set; }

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

    /// <summary>Whether the last editing was given up. What somebody wrote stays in the field, or many lines would be gone with one key.</summary>
    public bool WasCancelled => Keyboard == KeyboardStatus.Cancelled;

    public bool IsEditing { get; private set; }

    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (Limit > 0)
                value = value[..Whole(value, Limit)];
            if (field == value)
                return;
            field = value;
            (_caret, _anchor) = (Whole(value, _caret), Whole(value, _anchor));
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

    /// <summary>The same with all of its text selected, for who wants another one in its place.</summary>
    public void FocusAll()
    {
        Focus();
        Select(0, Text.Length);
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        var first = !IsEditing;
        Focus();
        Point(pointer, select: false);
        var now = World.Clock.UnscaledTime;
        _taps = now - _lastTap < SecondsBetweenTaps ? _taps + 1 : 1;
        _lastTap = now;
        if (_taps == 2)
            Select(WordEnd(_caret, -1), WordEnd(_caret, 1));
        else if (_taps > 2 || (first && SelectsAll))
            Select(0, Text.Length);
    }

    public void OnDrag(Pointer pointer) => Point(pointer, select: true);

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (Label != null)
            Label.Tags = false;
        FocusMark?.Active = false;
        Show();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        if (IsEditing)
            World.Use<InputService>().Focus = null;
        TellEnd();
    }

    protected internal override void OnLateFrame()
    {
        TellEnd();
        if (!IsEditing)
            return;
        var shown = ShowsCaret;
        _blink = (_blink + World.Clock.UnscaledDelta) % (2 * Blink);
        if (shown != ShowsCaret)
            Label?.ShowEditing(this);
        Scroll();
    }

    internal void BeginEditing()
    {
        IsEditing = true;
        Keyboard = KeyboardStatus.Visible;
        _textBefore = Text;
        _caret = _anchor = Text.Length;
        _blink = 0;
        Label?.ShowEditing(this);
        FocusMark?.Active = true;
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
        FocusMark?.Active = false;
        Scroll();
    }

    internal void TakeCharacter(Rune character)
    {
        if (!Rune.IsControl(character))
            Insert(character.ToString());
    }

    internal void TakeKey(Key key, bool shift, bool control)
    {
        (var from, var to) = Selection;
        switch (key)
        {
            case Key.Enter when shift && MultiLine:
                Insert("\n");
                break;
            case Key.Enter:
                End(KeyboardStatus.Done);
                break;
            case Key.Escape:
                if (SelectsAll)
                    Text = _textBefore;
                End(KeyboardStatus.Cancelled);
                break;
            case Key.Tab:
                GoOn(shift ? -1 : 1);
                break;
            case Key.Backspace:
                Remove(from < to ? from : Step(_caret, -1, control), to);
                break;
            case Key.Delete:
                Remove(from, from < to ? to : Step(_caret, 1, control));
                break;
            case Key.Left:
                MoveCaret(from < to && !shift ? from : Step(_caret, -1, control), shift);
                break;
            case Key.Right:
                MoveCaret(from < to && !shift ? to : Step(_caret, 1, control), shift);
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
                Insert(World.Use<InputService>().Clipboard.Text.ReplaceLineEndings(MultiLine ? "\n" : " "));
                break;
        }
    }

    private void End(KeyboardStatus how)
    {
        Keyboard = how;
        World.Use<InputService>().Focus = null;
    }

    /// <summary>To the next or previous field on the canvas, whose text the player can replace at once.</summary>
    private void GoOn(int way)
    {
        var fields = Owner.GetAbove<Canvas>()!.Owner.GetAllBelow<TextInput>().FindAll(f => f == this || f is { AtWork: true, Answers: true });
        fields[(fields.IndexOf(this) + way + fields.Count) % fields.Count].FocusAll();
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
    private void Insert(string characters)
    {
        if (characters.Length == 0)
            return;
        (var from, var to) = Selection;
        Remove(from, to);
        foreach (var added in characters.EnumerateRunes())
        {
            if (Rune.IsControl(added) && !(added.Value == '\n' && MultiLine))
                continue;
            var character = string.Concat(added.ToString().Select(Validate));
            if (character.Contains('\0') || (Limit > 0 && Text.Length + character.Length > Limit))
                continue;
            var place = _caret;
            Text = Text.Insert(place, character);
            MoveCaret(place + character.Length, select: false);
        }
    }

    private char Validate(char character)
    {
        if (Validation == null)
            return character;
        foreach (var rule in Delegate.EnumerateInvocationList(Validation))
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

    /// <summary>A place in a text, or the one before it when an emoji would be cut there: nobody can read or store half of one.</summary>
    private static int Whole(string text, int place)
    {
        place = Math.Clamp(place, 0, text.Length);
        return place > 0 && place < text.Length && char.IsSurrogatePair(text, place - 1) ? place - 1 : place;
    }

    /// <summary>The next place in a direction, or the end of the next word; both halves of a character count as one.</summary>
    private int Step(int place, int way, bool word)
    {
        if (word)
        {
            while (place != (way < 0 ? 0 : Text.Length) && !IsWord(place, way))
                place += way;
            return WordEnd(place, way);
        }

        var next = Math.Clamp(place + way, 0, Text.Length);
        return next > 0 && next < Text.Length && char.IsSurrogatePair(Text[next - 1], Text[next]) ? next + way : next;
    }

    private int WordEnd(int place, int way)
    {
        while (place != (way < 0 ? 0 : Text.Length) && IsWord(place, way))
            place += way;
        return place;
    }

    /// <summary>Whether the character on that side of a place belongs to a word.</summary>
    private bool IsWord(int place, int way) => char.IsLetterOrDigit(Text[way < 0 ? place - 1 : place]);

    private void MoveCaret(int place, bool select)
    {
        _caret = Whole(Text, place);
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

    /// <summary>Moves a text that is too long for its label, no further than the caret and its own ends ask for.</summary>
    private void Scroll()
    {
        if (Label is not { Wrap: false } label)
            return;
        float shift = 0;
        if (IsEditing)
        {
            var room = MathF.Max(0, label.Rect.Width - CaretWidth);
            float start = label.PlaceOf(0, out _).X, end = label.PlaceOf(Text.Length, out _).X, caret = label.PlaceOf(_caret, out _).X;
            if (end - start > room)
                shift = Math.Clamp(Math.Clamp(_shift, -caret, room - caret), room - end, -start);
        }

        label.Rect.AnchoredPosition += new Vector2(shift - _shift, 0);
        _shift = shift;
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
