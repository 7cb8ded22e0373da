namespace Korvane.Engine;

/// <summary>Lays out and draws the canvases of a world.</summary>
public sealed class CanvasService : WorldService
{
    private readonly List<Canvas> _canvases = [];

    /// <summary>All that are at work, in the order in which they draw: by camera, order, distance and place in the tree.</summary>
    public IReadOnlyList<Canvas> Canvases => _canvases;

    /// <summary>Finds the pictures that texts name between their words.</summary>
    public Func<string, Sprite?> InlineSprites { get; set; } = _ => null;

    protected internal override void OnAttach() => World.Every(FramePhase.Layout, LayOut);

    internal void Add(Canvas canvas) => _canvases.Add(canvas);
    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    private void LayOut()
    {
        // Callbacks about new sizes may switch canvases on and off.
        for (var i = 0; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            canvas.Place();
            LayoutPass.Run(canvas.Rect);
        }

        Sort();
        for (var i = 0; i < _canvases.Count; i++)
            _canvases[i].Paint();
        Fonts.Atlas.DrawAwaited();
    }

    private void Sort()
    {
        // They are nearly always in order already.
        for (var i = 1; i < _canvases.Count; i++)
        {
            var canvas = _canvases[i];
            var to = i;
            while (to > 0 && Compare(_canvases[to - 1], canvas) > 0)
            {
                _canvases[to] = _canvases[to - 1];
                to--;
            }

            _canvases[to] = canvas;
        }
    }

    private static int Compare(Canvas a, Canvas b)
    {
        var order = a.CameraDepth.CompareTo(b.CameraDepth);
        if (order == 0)
            order = a.SortingOrder.CompareTo(b.SortingOrder);
        if (order == 0)
            order = b.PlaneDistance.CompareTo(a.PlaneDistance);
        return order != 0 ? order : Transform.ComparePlaces(a.Transform, b.Transform);
    }
}
