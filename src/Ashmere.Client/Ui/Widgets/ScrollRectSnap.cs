namespace Ashmere.UX.Popup;

/// <summary>Lets the scroll view beside it settle on one of several pages.</summary>
public sealed class ScrollRectSnap : SceneComponent, IPointerDrag
{
    private float[] _points = [];
    private ScrollView _scroll = null!;
    private bool _lerpH, _lerpV;
    private int _targetPointH, _targetPointV;

    /// <summary>How many pages there are, side by side or one above the other.</summary>
    public int Screens { get; set; } = 1;

    public bool SnapInH { get; set; } = true;
    public bool SnapInV { get; set; } = true;
    public float SnapSpeed { get; set; } = 1;

    /// <summary>How near the content must come before it jumps to its place, as a share of the whole way.</summary>
    public float Threshold { get; set; } = 0.01f;

    /// <summary>Below 1 it takes a longer drag to leave the current page.</summary>
    public float CurrentTargetThreshold { get; set; } = 1;

    /// <summary>Hears which page the view has come to.</summary>
    public ValueListeners<int> OnSnapEvent { get; set; } = new();

    public void OnBeginDrag(Pointer pointer)
    {
    }

    public void OnDrag(Pointer pointer) => _lerpH = _lerpV = false;

    public void OnEndDrag(Pointer pointer) => DragEnd();

    public void DragEnd()
    {
        _lerpH = _scroll.Horizontal && SnapInH;
        _lerpV = _scroll.Vertical && SnapInV;
        _targetPointH = FindNearest(_scroll.HorizontalPosition, _points, _targetPointH);
        _targetPointV = FindNearest(_scroll.VerticalPosition, _points, _targetPointV);
    }

    /// <summary>Goes to a page as if the player had dragged there.</summary>
    public void SnapHorizontal(int index)
    {
        if ((uint)index >= (uint)_points.Length)
            return;
        _targetPointH = index;
        _lerpH = true;
    }

    /// <summary>The page for a position; the current one may count as nearer than it is.</summary>
    public int FindNearest(float value, float[] points, int current)
    {
        var nearest = 0;
        var least = float.PositiveInfinity;
        for (var i = 0; i < points.Length; i++)
        {
            var distance = MathF.Abs(points[i] - value) * (i == current ? CurrentTargetThreshold : 1);
            if (distance < least)
                (nearest, least) = (i, distance);
        }

        return nearest;
    }

    protected override void OnCreate()
    {
        _scroll = Get<ScrollView>() ?? throw new InvalidOperationException($"'{Owner.Name}' has no scroll view to snap.");
        _scroll.Inertia = false;
        _points = Screens <= 1 ? [0] : [.. Enumerable.Range(0, Screens).Select(i => i / (Screens - 1f))];
    }

    protected override void OnFrame()
    {
        if (_lerpH)
        {
            _scroll.HorizontalPosition = Approach(_scroll.HorizontalPosition, _points[_targetPointH], ref _lerpH);
            if (!_lerpH)
                OnSnapEvent.Tell(_targetPointH);
        }

        if (_lerpV)
        {
            _scroll.VerticalPosition = Approach(_scroll.VerticalPosition, _points[_targetPointV], ref _lerpV);
            if (!_lerpV)
                OnSnapEvent.Tell(_targetPointV);
        }
    }

    private float Approach(float position, float target, ref bool onTheWay)
    {
        position = float.Lerp(position, target, MathF.Min(1, SnapSpeed * 10 * World.Clock.UnscaledDelta));
        onTheWay = MathF.Abs(position - target) > Threshold;
        return onTheWay ? position : target;
    }
}
