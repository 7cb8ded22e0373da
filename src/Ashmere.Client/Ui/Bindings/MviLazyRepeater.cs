/*
 * Changed keeps a cell for each element and takes content off cells whose element may be another.
 * OnLateFrame then checks whether scrolling, a new list or a moved rectangle made the last
 * decision stale; if so, Process compares the cells with the viewport and fills two stacks with
 * cell indexes. LoadAndUnload works these off within the budget of Mode, over several frames if
 * need be. Items lie under Target and not in their cells, so they must follow them, and they go
 * back to a pool when a cell is emptied.
 */
namespace Ashmere.UX.MVI;

using Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>
/// Shows a long list inside a scroll view. Each element has an empty cell, and only cells in sight bear an item, first a
/// quick placeholder and then the real one.
/// </summary>
public sealed partial class MviLazyRepeater : MviBindingBase, IBindsBelow
{
    private readonly List<Cell> _cells = [];
    /// <summary>
    /// Indexes into _cells of work still to do. They outlive a frame, and each Process builds them
    /// anew from the cell states.
    /// </summary>
    private readonly Stack<int> _cellsToLoad = new(), _cellsToUnload = new();
    private readonly Stack<MviLazyRepeaterItem> _placeholderPool = new(), _contentPool = new();
    private ScrollView _scrollView = null!;
    private bool _isAwake, _scrollsUp;
    private int _cellCount;
    private DirtyFlags _dirtyFlags;
    private Vector2 _scrollPosition;
    private Vector4 _previousViewport, _previousList;

    [Flags]
    private enum DirtyFlags : byte
    {
        None = 0,
        Scroll = 1,
        Binding = 2,
        Rect = 4,
    }

    /// <summary>How much a frame may load.</summary>
    public enum LoadMode : byte
    {
        /// <summary>One item put away or one loaded.</summary>
        Sequential = 0,

        /// <summary>One item put away and one loaded.</summary>
        OneForOne = 1,

        /// <summary>All at once, and thus without placeholders.</summary>
        Immediate = 2,
    }

    public MviLazyRepeaterItem? PlaceholderTemplate { get; set; }
    public MviLazyRepeaterItem? ContentTemplate { get; set; }

    /// <summary>Holds all items. Made by itself where the scene has none.</summary>
    public MviDoNotBindMarker? Target { get; set; }

    public LoadMode Mode { get; set; }

    /// <summary>Items out of sight let go of what they showed.</summary>
    public bool UnbindOnUnload { get; set; } = true;

    private UiRect Display => (UiRect)Target!.Transform;

    public override void InitializeBinding()
    {
        WakeUp();
        _scrollPosition = _scrollView.Position;
    }

    public override void Changed(object? oldValue, object? newValue)
    {
        var list = (IList)newValue!;
        // Cells are only added: from five elements to three, cells 3 and 4 are emptied and
        // switched off, and wait for a longer list.
        for (var i = _cells.Count; i < list.Count; i++)
            _cells.Add(new Cell(((UiNode)Owner.AddChild(new UiNode($"Cell {i}"))).Rect()));
        for (var i = list.Count; i < _cellCount; i++)
        {
            Empty(_cells[i], unbind: true);
            _cells[i].Disable();
        }

        _cellCount = list.Count;
        for (var i = 0; i < _cellCount; i++)
        {
            // A placeholder says too little to be wrong.
            if (_cells[i].State == CellState.Content)
                Empty(_cells[i], UnbindOnUnload);
            _cells[i].Enable(list[i]);
        }

        // Makes the next late frame rebuild both stacks before it uses them, as their indexes may
        // belong to cells that are now empty or switched off.
        _dirtyFlags |= DirtyFlags.Binding;
    }

    protected override void OnCreate() => WakeUp();

    protected override void OnLateFrame()
    {
        Vector4 viewport = WorldRect(_scrollView.Rect), list = WorldRect((UiRect)Transform);
        // The content around it may stay as large when a list gains a row, as another may have lost one.
        if (viewport != _previousViewport || list != _previousList)
            _dirtyFlags |= DirtyFlags.Rect;
        if (_dirtyFlags != DirtyFlags.None)
            Process(viewport);
        // Runs on frames without a change too, as an earlier one may have left work on the stacks.
        LoadAndUnload();
        (_previousViewport, _previousList) = (viewport, list);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_isAwake)
            _scrollView.Scrolled.Unlisten(OnScrollRectDragged);
    }

    private static Vector4 WorldRect(UiRect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.WorldCorners(corners);
        return new Vector4(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }

    /// <summary>
    /// Edges that only touch don't count: a cell from 0 to 10 is out of sight of a viewport that
    /// starts at 10.
    /// </summary>
    private static bool Overlap(Vector4 a, Vector4 b) => a.X < b.Z && b.X < a.Z && a.Y < b.W && b.Y < a.W;

    private void WakeUp()
    {
        // OnCreate and InitializeBinding both come here, whichever is first; the guard keeps the
        // scroll listener from being added twice.
        if (_isAwake)
            return;
        _isAwake = true;
        _scrollView = Owner.GetAbove<ScrollView>() ?? throw new InvalidOperationException($"{GetSceneObjectPath(this)} stands in no scroll view.");
        _scrollView.Scrolled.Listen(OnScrollRectDragged);
        Target ??= Owner.AddChild(new UiNode("Display").Free()).Add<MviDoNotBindMarker>();
    }

    private void OnScrollRectDragged(Vector2 position)
    {
        _scrollsUp = position.Y >= _scrollPosition.Y;
        _scrollPosition = position;
        _dirtyFlags |= DirtyFlags.Scroll;
    }

    /// <summary>Decides what each cell needs. What is pushed last is loaded first: the edge that the list scrolls to.</summary>
    private void Process(Vector4 viewport)
    {
        _cellsToLoad.Clear();
        _cellsToUnload.Clear();
        // Scrolled down, cells 4, 5 and 6 are pushed in that order and 6 loads first. Otherwise,
        // also after a new list or a moved rectangle alone, 4 is first.
        var ascending = _dirtyFlags.HasFlag(DirtyFlags.Scroll) && !_scrollsUp;
        for (var i = 0; i < _cellCount; i++)
            Process(ascending ? i : _cellCount - 1 - i, viewport);
        _dirtyFlags = DirtyFlags.None;
    }

    private void Process(int index, Vector4 viewport)
    {
        var cell = _cells[index];
        switch (cell.State, Overlap(WorldRect(cell.Rect), viewport))
        {
            case (CellState.Empty, true):
                if (Mode != LoadMode.Immediate)
                    cell.Attach(Take(_placeholderPool, PlaceholderTemplate!), CellState.Placeholder);
                _cellsToLoad.Push(index);
                break;
            // The stacks were cleared before this pass, so a cell that still waits for its content
            // must be pushed again.
            case (CellState.Placeholder, true):
                cell.Follow();
                _cellsToLoad.Push(index);
                break;
            case (CellState.Content, true):
                cell.Follow();
                break;
            case (CellState.Placeholder, false):
                Empty(cell, unbind: false);
                break;
            // Hidden at once but kept attached until its turn to unload; back in sight before
            // that, it is shown again without a load.
            case (CellState.Content, false):
                cell.Hide();
                _cellsToUnload.Push(index);
                break;
        }
    }

    private void LoadAndUnload()
    {
        // Unloading goes first, so a load in the same frame can use the item just put away. With
        // three to unload and two to load, Sequential takes five frames, OneForOne three and
        // Immediate one.
        var most = Mode == LoadMode.Immediate ? int.MaxValue : 1;
        var unloaded = 0;
        for (; unloaded < most && _cellsToUnload.TryPop(out var index); unloaded++)
            Empty(_cells[index], UnbindOnUnload);
        if (Mode == LoadMode.Sequential && unloaded > 0)
            return;
        for (var loaded = 0; loaded < most && _cellsToLoad.TryPop(out var index); loaded++)
            Load(index);
    }

    private void Load(int index)
    {
        var cell = _cells[index];
        var item = Take(_contentPool, ContentTemplate!);
        // Bound before it is attached, so the item shows up with its new element already in it.
        InitializeMviBindingBase(ViewModel!, item.Owner, includeCurrent: true);
        item.Owner.BindTo(cell.BindingContext, $"{FieldPath}[{index}]");
        // Gives the placeholder back first, as Attach would overwrite the cell's reference to it.
        // In Immediate mode the cell is empty here and this does nothing.
        Empty(cell, unbind: false);
        cell.Attach(item, CellState.Content);
    }

    private MviLazyRepeaterItem Take(Stack<MviLazyRepeaterItem> pool, MviLazyRepeaterItem template)
    {
        if (pool.TryPop(out var item))
            return item;
        item = World.Copy(template, Display);
        item.Initialize(Display);
        return item;
    }

    private void Empty(Cell cell, bool unbind)
    {
        switch (cell.State)
        {
            case CellState.Placeholder:
                _placeholderPool.Push(cell.Detach());
                break;
            case CellState.Content:
                var item = cell.Detach();
                if (unbind)
                    item.Get<MviBindingBase>()!.UninitializeChildren();
                _contentPool.Push(item);
                break;
        }
    }
}
