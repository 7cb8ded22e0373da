namespace Korvane.Engine;

using System.Numerics;
using System.Text;

/// <summary>
/// Fingers, mouse and keys. The host, or a test, reports what happens as it happens, even several things between two
/// frames; the next frame turns it into events, in order, so that no short press is lost.
/// </summary>
public sealed class InputService : WorldService
{
    /// <summary>Who clicks again sooner means one click.</summary>
    public const double DoubleClickSeconds = 0.4;

    /// <summary>How much further away a second click may land than a finger slips that doesn't drag.</summary>
    private const int DoubleClickSlips = 3;

    /// <summary>Sooner nobody has seen what his first click did, however long these frames took.</summary>
    private const int DoubleClickFrames = 3;

    /// <summary>Who goes on and on clicking in a hurry means it again.</summary>
    private const double RowSeconds = 1;

    /// <summary>The finger that a key puts on what it presses.</summary>
    private const int KeyFinger = -1;

    private readonly List<Report> _reports = [];
    private readonly List<Pointer> _pointers = [];
    private readonly HashSet<Key> _down = [], _wentDown = [];

    /// <summary>Those of this moment, each with the one of its row of quick clicks that counted last: what that did must have been seen.</summary>
    private readonly List<(Vector2 Place, double Time, (double Time, int Frame) Counted)> _clicks = [];

    private Key _pressing;

    private enum What
    {
        Move,
        Press,
        Release,
        Leave,
        Wheel,
        KeyDown,
        KeyRepeats,
        KeyUp,
        Character,
    }

    /// <summary>How many pixels a finger must move before it drags.</summary>
    public int DragThreshold { get; set; } = 10;

    /// <summary>A finger came down, on whatever it is.</summary>
    public event Action<Pointer>? Touched;

    public IClipboard Clipboard { get; set; } = new OwnClipboard();

    /// <summary>The field that gets what is typed. Keys that go there don't count as pressed for the game.</summary>
    public TextInput? Focus
    {
        get => field is { AtWork: true } ? field : null;
        set
        {
            if (field == value)
                return;
            var old = field;
            field = value;
            old?.EndEditing();
            value?.BeginEditing();
        }
    }

    /// <summary>
    /// How to close the small things that lie open over a screen, the innermost last. Escape closes that one, and the game
    /// doesn't hear of it.
    /// </summary>
    public List<Action> Closers { get; } = [];

    /// <summary>Those that lie open, the innermost last. Keys choose from that one, unless something covers it.</summary>
    public List<IOpenList> OpenLists { get; } = [];

    /// <summary>In the order in which they came: what opened last lies on top.</summary>
    internal List<PressedBy> Shortcuts { get; } = [];

    /// <summary>Every finger on the screen, and the mouse.</summary>
    public IReadOnlyList<Pointer> Pointers => _pointers;

    /// <summary>Steps of the wheel in this frame, wherever the mouse is.</summary>
    public float Wheel { get; private set; }

    /// <summary>True while a finger, a mouse button or a key is down, and in the frame of even the shortest press.</summary>
    public bool IsBusy { get; private set; }

    public bool IsDown(Key key) => _down.Contains(key);

    /// <summary>True in the frame in which the key was pressed.</summary>
    public bool WentDown(Key key) => _wentDown.Contains(key);

    /// <summary>What a finger would touch there.</summary>
    public SceneObject? Under(Vector2 pixel) => PointerPicker.Pick(World, pixel).Object;

    /// <summary>The same without canvases that are about something below.</summary>
    public SceneObject? UnderComments(Vector2 pixel) => PointerPicker.Pick(World, pixel, skipsComments: true).Object;

    /// <summary>Another canvas lies over the middle of that part of a screen, or its own doesn't show it.</summary>
    public bool IsCovered(UiRect part, Canvas canvas) => PointerPicker.IsCovered(World, part, canvas);

    /// <summary>Whether a press there now would only be the second click of a double click, or one more of a whole row, of which one a second counts.</summary>
    public bool IsSecondClick(Vector2 pixel) => FindCounted(pixel) != null;

    /// <summary>The pixel in the middle of a node; null when something lies over it there.</summary>
    public Vector2? Reach(SceneObject node) => FindMiddle(node) is { } middle && Under(middle)?.Transform.IsBelow(node.Transform) == true ? middle : null;

    public void Press(int pointer, Vector2 at) => _reports.Add(new Report(What.Press, pointer, at));

    public void Release(int pointer, Vector2 at) => _reports.Add(new Report(What.Release, pointer, at));

    /// <summary>A move. Those that follow each other count as one.</summary>
    public void Move(int pointer, Vector2 at)
    {
        var report = new Report(What.Move, pointer, at);
        for (var i = _reports.Count - 1; i >= 0 && _reports[i].What == What.Move; i--)
        {
            if (_reports[i].Number != pointer)
                continue;
            _reports[i] = report;
            return;
        }

        _reports.Add(report);
    }

    /// <summary>The finger is gone and hovers over nothing; the mouse never is.</summary>
    public void Leave(int pointer) => _reports.Add(new Report(What.Leave, pointer, default));

    public void TurnWheel(Vector2 at, float steps) => _reports.Add(new Report(What.Wheel, 0, at, steps));

    public void KeyDown(Key key) => _reports.Add(new Report(What.KeyDown, (int)key, default));

    /// <summary>A key is held. Only the field that somebody types into minds.</summary>
    public void KeyRepeats(Key key) => _reports.Add(new Report(What.KeyRepeats, (int)key, default));

    public void KeyUp(Key key) => _reports.Add(new Report(What.KeyUp, (int)key, default));

    /// <summary>Characters as the keyboard's layout makes them.</summary>
    public void Type(string text)
    {
        foreach (var character in text.EnumerateRunes())
            _reports.Add(new Report(What.Character, character.Value, default));
    }

    protected internal override void OnAttach() => World.Every(FramePhase.Pointer, Advance);

    private void Advance()
    {
        Wheel = 0;
        IsBusy = false;
        _wentDown.Clear();
        var taken = 0;
        for (var ended = false; taken < _reports.Count && !ended; taken++)
        {
            var field = Focus;
            try
            {
                Take(_reports[taken]);
            }
            catch (Exception error)
            {
                World.Log.Error(error, this);
            }

            // What follows may be for the next line of a chat, which begins once this end is heard of, later in the frame.
            ended = field != null && Focus == null && _reports[taken].What == What.KeyDown;
        }

        _reports.RemoveRange(0, taken);
        IsBusy |= _down.Count > 0 || _wentDown.Count > 0 || Wheel != 0;
        // What lies under a resting mouse may have moved away.
        for (var i = 0; i < _pointers.Count; i++)
        {
            IsBusy |= _pointers[i].IsDown;
            Hover(_pointers[i]);
        }
    }

    private void Take(Report report)
    {
        switch (report.What)
        {
            case What.KeyDown or What.KeyRepeats when Focus is { } field:
                field.TakeKey((Key)report.Number, IsDown(Key.Shift), IsDown(Key.Control));
                // The field itself needs to know whether these are held.
                if ((Key)report.Number is Key.Shift or Key.Control)
                    _down.Add((Key)report.Number);
                break;
            case What.KeyDown when (Key)report.Number == Key.Escape && Closers is [.., var close]:
                close();
                break;
            case What.KeyDown or What.KeyRepeats when OpenLists is [.., var list] && ChooseFrom(list, (Key)report.Number, isHeld: report.What == What.KeyRepeats):
                break;
            case What.KeyDown when _pressing == Key.None && FindPressed((Key)report.Number) is { } place:
                _pressing = (Key)report.Number;
                TakePointer(Find(KeyFinger), new Report(What.Press, KeyFinger, place));
                break;
            case What.KeyDown:
                if (_down.Add((Key)report.Number))
                    _wentDown.Add((Key)report.Number);
                break;
            case What.KeyUp when (Key)report.Number == _pressing:
                _pressing = Key.None;
                var finger = Find(KeyFinger);
                TakePointer(finger, new Report(What.Release, KeyFinger, finger.Position));
                Leave(finger);
                break;
            case What.KeyUp:
                _down.Remove((Key)report.Number);
                break;
            case What.KeyRepeats:
                break;
            case What.Character:
                Focus?.TakeCharacter(new Rune(report.Number));
                break;
            case What.Leave:
                Leave(Find(report.Number));
                break;
            default:
                TakePointer(Find(report.Number), report);
                break;
        }
    }

    /// <summary>False when that key means something else.</summary>
    private bool ChooseFrom(IOpenList list, Key key, bool isHeld)
    {
        var way = key is Key.Down or Key.Right ? 1 : key is Key.Up or Key.Left ? -1 : 0;
        if ((way == 0 && (key != Key.Enter || isHeld)) || FindHand(key) != null || IsCovered(list.Rect, list.Rect.Owner.GetAbove<Canvas>()!))
            return false;
        if (way == 0)
            list.TakeMarked();
        else
            list.Lead(way);
        return true;
    }

    private PressedBy? FindHand(Key key) =>
        Shortcuts.FindLast(shortcut => shortcut.Points && shortcut.Keys.Contains(key) && !IsCovered(shortcut.Owner.Rect(), shortcut.Owner.GetAbove<Canvas>()!));

    /// <summary>Where this key presses something. Of several on one screen nobody knows which was meant.</summary>
    private Vector2? FindPressed(Key key)
    {
        if (FindHand(key) is { } hand)
            return FindMiddle(hand.Owner);
        Vector2? found = null;
        Canvas? on = null;
        for (var i = Shortcuts.Count - 1; i >= 0; i--)
        {
            var owner = Shortcuts[i].Owner;
            var canvas = owner.GetAbove<Canvas>();
            if (!Shortcuts[i].Keys.Contains(key) || (on != null && canvas != on) || owner.Get<UiControl>() is { Answers: false } || Reach(owner) is not { } place)
                continue;
            if (on != null)
                return null;
            (found, on) = (place, canvas);
        }

        return found;
    }

    private static Vector2? FindMiddle(SceneObject node) =>
        node.GetAbove<Canvas>() is { } canvas && node.Transform is UiRect rect ? canvas.WorldToScreen(rect.ToWorld(new Vector3(rect.Corner + rect.Size / 2, 0))) : null;

    private Pointer Find(int id)
    {
        for (var i = 0; i < _pointers.Count; i++)
        {
            if (_pointers[i].Id == id)
                return _pointers[i];
        }

        var pointer = new Pointer(id);
        _pointers.Add(pointer);
        return pointer;
    }

    private void TakePointer(Pointer pointer, in Report report)
    {
        pointer.Delta = report.At - pointer.Position;
        pointer.Position = report.At;
        pointer.Used = false;
        Hover(pointer);
        switch (report.What)
        {
            case What.Press when !pointer.IsDown:
                Press(pointer);
                break;
            case What.Move when pointer.IsDown && pointer.Delta != Vector2.Zero:
                Drag(pointer);
                break;
            case What.Release when pointer.IsDown:
                Release(pointer);
                break;
            case What.Wheel:
                Wheel += report.Amount;
                pointer.Wheel = report.Amount;
                var turned = PointerEvents.Listener<IPointerWheel>(pointer.Under);
                PointerEvents.Send<IPointerWheel>(turned, pointer, static (to, p) => to.OnPointerWheel(p));
                pointer.Wheel = 0;
                break;
        }
    }

    private void Press(Pointer pointer)
    {
        pointer.IsDown = pointer.Clicks = IsBusy = true;
        pointer.Start = pointer.Position;
        var counted = FindCounted(pointer.Position);
        pointer.IsSecondClick = counted != null;
        _clicks.Add((pointer.Position, World.Clock.RealTime, counted ?? (World.Clock.RealTime, World.Clock.Frame)));
        if (Focus is { } field && pointer.Under?.Transform.IsBelow(field.Transform) != true)
            Focus = null;
        pointer.Pressed = PointerEvents.Listener<IPointerPress>(pointer.Under);
        pointer.Clicked = PointerEvents.Listener<IPointerClick>(pointer.Under);
        pointer.Dragged = PointerEvents.Listener<IPointerDrag>(pointer.Under);
        Touched?.Invoke(pointer);
        PointerEvents.Send<IPointerPress>(pointer.Pressed, pointer, static (to, p) => to.OnPointerDown(p));
    }

    /// <summary>Whatever was clicked elsewhere in between: the click for which a quick one there would only be a repetition. Null when it counts itself.</summary>
    private (double Time, int Frame)? FindCounted(Vector2 pixel)
    {
        (var time, var frame) = (World.Clock.RealTime, World.Clock.Frame);
        _clicks.RemoveAll(click => time - click.Time >= DoubleClickSeconds && frame - click.Counted.Frame >= DoubleClickFrames);
        var near = _clicks.FindLastIndex(click => Vector2.Distance(pixel, click.Place) < DoubleClickSlips * DragThreshold);
        if (near < 0 || (time - _clicks[near].Counted.Time >= RowSeconds && frame - _clicks[near].Counted.Frame >= DoubleClickFrames))
            return null;
        return _clicks[near].Counted;
    }

    private void Drag(Pointer pointer)
    {
        if (!pointer.IsDragging)
        {
            if (pointer.Dragged.Alive() == null || Vector2.Distance(pointer.Position, pointer.Start) < DragThreshold)
                return;
            pointer.IsDragging = true;
            pointer.Clicks = false;
            if (pointer.Pressed != pointer.Dragged)
                LetGo(pointer);
            PointerEvents.Send<IPointerDrag>(pointer.Dragged, pointer, static (to, p) => to.OnBeginDrag(p));
        }

        PointerEvents.Send<IPointerDrag>(pointer.Dragged, pointer, static (to, p) => to.OnDrag(p));
    }

    private void Release(Pointer pointer)
    {
        pointer.IsDown = false;
        LetGo(pointer);
        if (pointer.Clicks && pointer.Clicked != null && PointerEvents.Listener<IPointerClick>(pointer.Under) == pointer.Clicked)
            PointerEvents.Send<IPointerClick>(pointer.Clicked, pointer, static (to, p) => to.OnPointerClick(p));
        if (pointer.IsDragging)
            PointerEvents.Send<IPointerDrag>(pointer.Dragged, pointer, static (to, p) => to.OnEndDrag(p));
        pointer.IsDragging = pointer.Clicks = false;
        pointer.Dragged = pointer.Clicked = null;
    }

    private static void LetGo(Pointer pointer)
    {
        var pressed = pointer.Pressed;
        pointer.Pressed = null;
        PointerEvents.Send<IPointerPress>(pressed, pointer, static (to, p) => to.OnPointerUp(p));
    }

    private void Leave(Pointer pointer)
    {
        if (pointer.IsDown)
        {
            pointer.Clicks = false;
            Release(pointer);
        }

        Enter(pointer, null);
        _pointers.Remove(pointer);
    }

    private void Hover(Pointer pointer)
    {
        var pick = PointerPicker.Pick(World, pointer.Position);
        pointer.Point = pick.Point;
        pointer.Camera = pick.Camera;
        Enter(pointer, pick.Object);
    }

    /// <summary>Tells all whom the pointer left, from the innermost out, then all whom it reached.</summary>
    private static void Enter(Pointer pointer, SceneObject? now)
    {
        var before = pointer.Under;
        if (before == now)
            return;
        pointer.Under = now;
        for (var at = before.Alive(); at != null && now?.Transform.IsBelow(at.Transform) != true; at = at.Parent)
            PointerEvents.Send<IPointerHover>(at, pointer, static (to, p) => to.OnPointerExit(p));
        for (var at = now; at != null && before.Alive()?.Transform.IsBelow(at.Transform) != true; at = at.Parent)
            PointerEvents.Send<IPointerHover>(at, pointer, static (to, p) => to.OnPointerEnter(p));
    }

    private readonly record struct Report(What What, int Number, Vector2 At, float Amount = 0);

    private sealed class OwnClipboard : IClipboard
    {
        public string Text { get; set; } = "";
    }
}
