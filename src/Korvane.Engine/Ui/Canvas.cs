namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// The plane that a screen is laid out and drawn on: at least 1080 × 1920 units, as large as fits the screen, centred.
/// It stands before its camera and faces it, lies over everything (without a camera), or stays where it is put in the
/// world. A canvas below another one is a plane of its own.
/// </summary>
public sealed class Canvas : UiComponent
{
    public static readonly Vector2 ReferenceSize = new(1080, 1920);

    /// <summary>How small canvas units are in the world where no camera says so.</summary>
    public const float UnitsPerMetre = 130;

    private readonly UiPainter _painter = new();
    private (float Beside, float Aside, float Taken) _fit;
    private Matrix4x4 _place;

    public CanvasMode Mode { get; set => Redraw(ref field, value); }

    /// <summary>The camera that the canvas stands before, or that sees it in the world.</summary>
    public Camera? Camera { get; set => Redraw(ref field, value); }

    /// <summary>How far before the camera the canvas stands. It fills the view at any distance.</summary>
    public float PlaneDistance { get; set => Redraw(ref field, value); } = 100;

    /// <summary>Among the canvases of one camera the highest draws last and thus on top.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Off: nothing shows, and everything on the canvas goes on running.</summary>
    public bool Draws { get; set => Redraw(ref field, value); } = true;

    /// <summary>Off: fingers and pointers pass through.</summary>
    public bool TakesInput { get; set; } = true;

    /// <summary>On: what it shows is about something below, and doesn't count as lying over that.</summary>
    public bool IsComment { get; set; }

    /// <summary>The size of the screen, or of the picture that the camera draws into.</summary>
    public Vector2 PixelSize { get; private set; }

    /// <summary>Pixels for each canvas unit.</summary>
    public float ScaleFactor { get; private set; } = 1;

    /// <summary>How much of a wide window shows on either side, in canvas units. <see cref="WindowFitter"/> reaches there.</summary>
    public float Beside { get; private set; }

    /// <summary>The whole picture in canvas units. In a wide window the canvas is only a column of it.</summary>
    public Vector2 WindowSize => Rect.Size + new Vector2(2 * Beside, 0);

    /// <summary>How far right of a wide window's middle the canvas stands, in canvas units. <see cref="WindowRoom"/> says so.</summary>
    public float Aside { get; private set; }

    /// <summary>What notches and rounded corners take from each edge, in canvas units: left, bottom, right, top.</summary>
    public Vector4 Borders { get; private set; }

    /// <summary>What the canvas drew last.</summary>
    public UiDrawList DrawList => _painter.List;

    /// <summary>From the world to x, y, distance and w, where x / w and y / w are pixels from the lower left.</summary>
    public Matrix4x4 WorldToPixels { get; private set; } = Matrix4x4.Identity;

    internal float CameraDepth => ActingCamera?.Depth ?? float.MaxValue;

    /// <summary>The camera that the canvas is drawn with; none for one that lies over everything.</summary>
    public Camera? ActingCamera => Mode == CanvasMode.Overlay ? null : Camera.Alive();

    protected internal override void OnEnable()
    {
        base.OnEnable();
        World.Use<CanvasService>().Add(this);
        Place();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        World.Use<CanvasService>().Remove(this);
    }

    /// <summary>The pixel on which a point of the world shows.</summary>
    public Vector2 WorldToScreen(Vector3 point)
    {
        var seen = Vector4.Transform(point, WorldToPixels);
        return new Vector2(seen.X, seen.Y) / seen.W;
    }

    /// <summary>The point of the canvas plane under a pixel, in canvas units from the canvas's pivot.</summary>
    public Vector2 ScreenToCanvas(Vector2 pixel) => UiHit.Local(Rect, pixel, WorldToPixels) ?? Vector2.Zero;

    /// <summary>Fits the canvas to the screen and its camera. Costs next to nothing while neither changed.</summary>
    internal void Place()
    {
        var screen = World.Use<Screen>();
        var camera = ActingCamera;
        PixelSize = camera?.PixelSize ?? screen.Size;
        if (Mode == CanvasMode.World)
        {
            ScaleFactor = 1;
        }
        else
        {
            var scale = MathF.Min(PixelSize.X / ReferenceSize.X, PixelSize.Y / ReferenceSize.Y);
            ScaleFactor = scale;
            Borders = screen.Borders / scale;
            var room = World.Use<WindowRoom>();
            var beside = (PixelSize.X / scale - ReferenceSize.X) / 2;
            var fit = (beside, camera?.Target == null ? room.Aside(this, beside) : 0, room.TakenWhole);
            if (_fit != fit)
            {
                _fit = fit;
                (Beside, Aside, _) = fit;
                Owner.GetAllBelow<WindowFitter>().ForEach(static fitter => fitter.Refit());
            }

            var rect = Rect;
            rect.Pivot = new Vector2(0.5f);
            rect.SizeDelta = new Vector2(ReferenceSize.X, PixelSize.Y / scale);
            var unit = camera == null ? 1 / UnitsPerMetre : camera.HeightAt(PlaneDistance) / rect.Height;
            var outer = rect.Parent?.WorldScale ?? Vector3.One;
            rect.LocalScale = new Vector3(unit) / outer;
            rect.Rotation = camera?.Transform.Rotation ?? Quaternion.Identity;
            rect.Position = (camera == null ? Vector3.Zero : camera.Transform.Position + camera.Transform.Forward * PlaneDistance)
                + Vector3.Transform(new Vector3(Aside * unit, 0, 0), rect.Rotation);
        }

        var toPixels = camera?.WorldToPixels ?? FlatToPixels(PixelSize, ScaleFactor);
        // One in the world may go along with something.
        var place = Mode == CanvasMode.World ? Rect.LocalToWorld : default;
        if (toPixels == WorldToPixels && place == _place)
            return;
        (WorldToPixels, _place) = (toPixels, place);
        Redraw();
    }

    /// <summary>Makes the draw list anew if anything changed.</summary>
    internal void Paint()
    {
        if (Rect.Take(Stale.Picture))
            _painter.Paint(this);
    }

    private static Matrix4x4 FlatToPixels(Vector2 screen, float scale)
    {
        var unit = UnitsPerMetre * scale;
        return new Matrix4x4 { M11 = unit, M22 = unit, M33 = 1, M41 = screen.X / 2, M42 = screen.Y / 2, M44 = 1 };
    }
}

public enum CanvasMode
{
    /// <summary>Over everything that cameras draw.</summary>
    Overlay,

    /// <summary>Before its camera, and drawn with it.</summary>
    Camera,

    /// <summary>Where its object stands, seen by its camera.</summary>
    World,
}
