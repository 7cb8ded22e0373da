namespace Korvane.Engine;

using System.Numerics;

/// <summary>Shows one of several texts and, when clicked, a list to choose another from.</summary>
public sealed class UiDropdown : UiControl, IPointerClick, IOpenList
{
    /// <summary>Between a long list and the foot of the canvas.</summary>
    private const float RoomBelow = 72;

    private readonly List<SceneObject> _items = [];
    private Transform? _home;

    /// <summary>Hears of every change, also of one made by code.</summary>
    public ValueListeners<int> Changed { get; set; } = new();

    /// <summary>After changing them, <see cref="Refresh"/> shows the chosen one anew.</summary>
    public List<string> Options { get; set; } = [];

    /// <summary>Shows the chosen text.</summary>
    public UiText? Label { get; set; }

    /// <summary>
    /// Hidden until the player opens it; then it lies over everything else on the canvas. One with a <see cref="SizeFitter"/> ends
    /// at the canvas's foot, and what has no room may scroll.
    /// </summary>
    public SceneObject? List { get; set; }

    /// <summary>Somewhere in the list: copied for each text, which its own label shows.</summary>
    public UiButton? Item { get; set; }

    public bool IsOpen => _home != null;

    /// <summary>In the open list: the chosen one, or where the arrows have led from there.</summary>
    public int Marked { get; private set; }

    public int Value
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (field == value)
                return;
            field = value;
            Refresh();
            if (Owner is { IsTemplate: false })
                Changed.Tell(value);
        }
    }

    public void Refresh()
    {
        if (Label != null)
            Label.Text = Value < Options.Count ? Options[Value] : "";
    }

    public void OnPointerClick(Pointer pointer)
    {
        if (IsOpen)
            Close();
        else if (Answers)
            Open();
    }

    public void Open()
    {
        if (IsOpen || List == null || Item == null || Owner.GetAbove<Canvas>() is not { } canvas)
            return;
        for (var i = 0; i < Options.Count; i++)
        {
            var choice = i;
            var item = World.Copy(Item, Item.Transform.Parent);
            item.Clicked.Listen(() => Choose(choice));
            if (item.Owner.GetBelow<UiText>(includeInactive: true) is { } label)
                label.Text = Options[i];
            item.Owner.Active = true;
            _items.Add(item.Owner);
        }

        Item.Owner.Active = false;
        World.Use<InputService>().Closers.Add(Close);
        World.Use<InputService>().OpenLists.Add(this);
        _home = List.Transform.Parent;
        List.Active = true;
        Move(List, canvas.Transform);
        var list = List.Rect();
        List.Get<SizeFitter>()?.Most = canvas.Rect.ToLocal(list.ToWorld(new Vector3(0, list.Corner.Y + list.Height, 0))).Y - canvas.Rect.Corner.Y - RoomBelow;
        list.RebuildLayout();
        Marked = Value;
        Lead(0);
    }

    public void Lead(int way)
    {
        Marked = Math.Clamp(Marked + way, 0, Math.Max(0, Options.Count - 1));
        List?.GetBelow<ScrollView>()?.Show(Marked, Options.Count);
    }

    public void TakeMarked() => Choose(Marked);

    public void Close()
    {
        if (_home == null)
            return;
        World.Use<InputService>().Closers.Remove(Close);
        World.Use<InputService>().OpenLists.Remove(this);
        foreach (var item in _items)
            item.Destroy();
        _items.Clear();
        if (List.Alive() is { } list)
        {
            list.Active = false;
            Move(list, _home);
        }

        _home = null;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Refresh();
        if (List != null && !IsOpen)
            List.Active = false;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    protected internal override void OnFrame()
    {
        if (IsOpen && IsPressedElsewhere())
            Close();
    }

    /// <summary>It stays where it is and as large as it is, also when it follows the width of its parent.</summary>
    private static void Move(SceneObject list, Transform parent)
    {
        var size = list.Rect().Size;
        list.Transform.SetParent(parent, keepWorld: true);
        list.Rect().Size = size;
    }

    private void Choose(int choice)
    {
        Value = choice;
        Close();
    }

    private bool IsPressedElsewhere()
    {
        foreach (var pointer in World.Use<InputService>().Pointers)
        {
            if (pointer.IsDown && !IsBelow(pointer.Under, List) && !IsBelow(pointer.Under, Owner))
                return true;
        }

        return false;

        static bool IsBelow(SceneObject? item, SceneObject? parent) => parent != null && item.Alive()?.Transform.IsBelow(parent.Transform) == true;
    }
}
