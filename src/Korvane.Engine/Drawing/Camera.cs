namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Looks along its object's forward axis. Screen points are pixels and viewport points run from 0 to 1, both from the
/// lower left; their third part is the distance ahead of the camera.
/// </summary>
public sealed class Camera : SceneComponent
{
    /// <summary>Cameras draw in this order, the highest last and thus on top.</summary>
    public float Depth { get; set; }

    /// <summary>One bit for each layer that the camera sees.</summary>
    public int CullingMask { get; set; } = -1;

    /// <summary>The layers whose colliders fingers can reach through this camera.</summary>
    public int TouchMask { get; set; }

    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    public bool Orthographic { get; set; }

    /// <summary>Without perspective: half the height of the view, in world units.</summary>
    public float OrthographicSize { get; set; } = 5;

    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000;

    /// <summary>What stands behind everything that the camera sees.</summary>
    public CameraBackground Background { get; set; }

    public Color BackgroundColor { get; set; } = Color.Clear;

    /// <summary>Whether distance hides things in the colour of the air.</summary>
    public bool Fog { get; set; } = true;

    /// <summary>A light of its own for what this camera sees, as in a photographer's studio; none is the world's.</summary>
    public LightPalette? Light { get; set; }

    /// <summary>Air of its own: where it begins to hide things, where it hides them most, and how much; none is the world's.</summary>
    public (float Start, float End, float Most)? Air { get; set; }

    /// <summary>Draws into this picture, made with <see cref="Picture.ForCamera"/>, and not on the screen.</summary>
    public Picture? Target { get; set; }

    /// <summary>Gives the <see cref="Target"/> edges as smooth as those of the world. Canvases have no place in such a picture.</summary>
    public bool Smooth { get; set; }

    /// <summary>Gets a copy of what the camera draws, in the size of this picture, made with <see cref="Picture.ForCamera"/>.</summary>
    public Picture? Film { get; set; }

    /// <summary>A place on the ground and its radius, within which nothing that yields may hide anybody.</summary>
    public (Vector3 Middle, float Radius) Clearing { get; set; }

    /// <summary>How far away the objects of each layer are still drawn; 0 stands for <see cref="Far"/>, less for not at all.</summary>
    public float[] LayerDistances { get; set; } = new float[32];

    /// <summary>What it saw in this frame, once the drawing began.</summary>
    public Sight Sight { get; } = new();

    /// <summary>The picture that the camera draws into, in pixels.</summary>
    public Vector2 PixelSize => Target is { } target
        ? new Vector2(target.Width, target.Height)
        : (Owner?.World ?? World.Current).Use<Screen>().Size;

    /// <summary>The height of the view at a distance, in world units.</summary>
    public float HeightAt(float distance) => Orthographic ? 2 * OrthographicSize : 2 * distance * HalfHeight;

    /// <summary>
    /// Leads from the world to x, y, distance and w, where x / w and y / w are pixels from the lower left.
    /// </summary>
    public Matrix4x4 WorldToPixels
    {
        get
        {
            var middle = PixelSize / 2;
            var scale = middle.Y / (Orthographic ? OrthographicSize : HalfHeight);
            var toPixels = new Matrix4x4 { M11 = scale, M22 = scale, M33 = 1 };
            if (Orthographic)
            {
                toPixels.M41 = middle.X;
                toPixels.M42 = middle.Y;
                toPixels.M44 = 1;
            }
            else
            {
                toPixels.M31 = middle.X;
                toPixels.M32 = middle.Y;
                toPixels.M34 = 1;
            }

            return View * toPixels;
        }
    }

    /// <summary>From the world to the camera's own axes: x right, y up, z ahead.</summary>
    public Matrix4x4 View => Matrix4x4.CreateTranslation(-Transform.Position)
        * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));

    private float HalfHeight => MathF.Tan(FieldOfView * MathF.PI / 360);

    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector4.Transform(point, WorldToPixels);
        return new Vector3(seen.X / seen.W, seen.Y / seen.W, seen.Z);
    }

    public Vector3 WorldToViewport(Vector3 point) => WorldToScreen(point) / new Vector3(PixelSize, 1);

    public Vector3 ScreenToWorld(Vector3 point)
    {
        var middle = PixelSize / 2;
        var unit = HeightAt(point.Z) / 2 / middle.Y;
        var seen = new Vector3((point.X - middle.X) * unit, (point.Y - middle.Y) * unit, point.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    public Vector3 ViewportToWorld(Vector3 point) => ScreenToWorld(point * new Vector3(PixelSize, 1));

    public Ray RayThrough(Vector2 pixel)
    {
        var near = ScreenToWorld(new Vector3(pixel, Near));
        return new Ray(near, Vector3.Normalize(ScreenToWorld(new Vector3(pixel, Near + 1)) - near));
    }

    public bool Sees(int layer) => Layers.Holds(CullingMask, layer);

    protected internal override void OnEnable() => World.Use<DrawingService>().Add(this);
    protected internal override void OnDisable() => World.Use<DrawingService>().Remove(this);
}

public enum CameraBackground
{
    /// <summary>The sky of <see cref="WorldLight"/>.</summary>
    Sky,

    Color,

    /// <summary>What cameras of a lower depth drew. Nothing of it hides what this camera sees.</summary>
    Picture,
}
