namespace Korvane.Sdk.UX.Input;

/// <summary>
/// A control as large as the screen, for the map, the fight and the photobooth. It gathers what the fingers do, and once
/// a frame the subclass decides what that means.
/// </summary>
public abstract class ControlBase : SceneComponent, IPointerPress, IPointerDrag
{
    private readonly OrderedDictionary<int, PointerData> _pointers = [];
    private readonly List<PointerData> _presses = [];

    public virtual void OnPointerDown(Pointer pointer) => SetPointerDown(pointer.Id, pointer.Position);

    public virtual void OnPointerUp(Pointer pointer) => Release(pointer.Id, pointer.Position);

    public virtual void OnBeginDrag(Pointer pointer) => TryCreatePointer(pointer.Id);

    public virtual void OnDrag(Pointer pointer) => Press(pointer.Id, pointer.Position);

    public virtual void OnEndDrag(Pointer pointer) => Release(pointer.Id, pointer.Position);

    public void SetPointerDown(int pointerId, Vector2 position)
    {
        TryCreatePointer(pointerId);
        Press(pointerId, position);
    }

    public void SetPointerUp(int pointerId, Vector2 position) => Release(pointerId, position);

    /// <summary>The fingers that do something in this frame. The list holds until the next call.</summary>
    public List<PointerData> GetPresses()
    {
        _presses.Clear();
        for (var i = 0; i < _pointers.Count; i++)
        {
            if (_pointers.GetAt(i).Value is { CurrentPhase: not PointerData.Phase.None } pointer)
                _presses.Add(pointer);
        }

        return _presses;
    }

    /// <summary>Decides all gestures, once a frame.</summary>
    protected abstract void ControlUpdate();

    protected override void OnFrame()
    {
        ControlUpdate();
        for (var i = 0; i < _pointers.Count; i++)
            Advance(_pointers.GetAt(i).Value);
    }

    protected override void OnDisable() => _pointers.Clear();

    /// <summary>A finger may come down and lift within one frame, or lift and come down: each has a frame of its own.</summary>
    private static void Advance(PointerData pointer)
    {
        pointer.CurrentPhase = pointer.CurrentPhase switch
        {
            PointerData.Phase.Started => pointer.IsDown ? PointerData.Phase.Stationary : PointerData.Phase.Ended,
            PointerData.Phase.Moving when pointer.Pos == pointer.LastPos => PointerData.Phase.Stationary,
            PointerData.Phase.Ended => pointer.IsDown ? PointerData.Phase.Started : PointerData.Phase.None,
            var phase => phase,
        };
        pointer.LastPos = pointer.Pos;
    }

    private void TryCreatePointer(int id)
    {
        if (!_pointers.ContainsKey(id))
            _pointers.Add(id, new PointerData(id));
    }

    private void Press(int id, Vector2 pos)
    {
        if (!_pointers.TryGetValue(id, out var pointer))
            return;

        // A finger that comes down anew has not moved there from where it was lifted.
        if (!pointer.IsDown)
            pointer.StartPos = pointer.Pos = pos;

        if (pointer.CurrentPhase == PointerData.Phase.None)
            pointer.CurrentPhase = PointerData.Phase.Started;
        else if (pointer.CurrentPhase == PointerData.Phase.Stationary)
            pointer.CurrentPhase = PointerData.Phase.Moving;
        pointer.IsDown = true;
        pointer.LastPos = pointer.Pos;
        pointer.Pos = pos;
    }

    private void Release(int id, Vector2 pos)
    {
        if (!_pointers.TryGetValue(id, out var pointer))
            return;

        pointer.IsDown = false;
        pointer.EndPos = pos;
        if (pointer.CurrentPhase != PointerData.Phase.Started)
            pointer.CurrentPhase = PointerData.Phase.Ended;
    }
}
