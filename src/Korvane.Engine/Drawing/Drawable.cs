namespace Korvane.Engine;

using System.Numerics;

/// <summary>Something that cameras see.</summary>
public abstract class Drawable : SceneComponent
{
    /// <summary>How the surface takes light. Shared: use <see cref="OwnMaterial"/> to change it for this object alone.</summary>
    public Material? Material { get; set; }

    /// <summary>Multiplies all colours of this object.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>What the parts of the mesh with tint 1, 2 and 3 are multiplied by: clothing, skin, metal.</summary>
    public Color Tint1 { get; set; } = Color.White;
    public Color Tint2 { get; set; } = Color.White;
    public Color Tint3 { get; set; } = Color.White;

    /// <summary>Whether distance hides it in the colour of the air.</summary>
    public bool Fog { get; set; } = true;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Throws a shadow and isn't seen itself.</summary>
    public bool ShadowOnly { get; set; }

    /// <summary>
    /// Above 0 it is part of the ground: drawn before everything else, the highest last, whatever their depth, and the
    /// only thing that shadows fall on. So roads, water and marks lie on the ground without flicker.
    /// </summary>
    public int GroundOrder { get; set; }

    /// <summary>Whether a camera saw it in the last frame.</summary>
    public bool Seen { get; private set; }

    /// <summary>A material that no other object uses, made at the first call.</summary>
    public Material OwnMaterial() => _own ??= Material = Material?.Copy() ?? new Material();

    private Material? _own;
    private int _seenIn = -1;

    protected internal override void OnEnable() => World.Use<DrawingService>().Add(this);

    protected internal override void OnDisable()
    {
        World.Use<DrawingService>().Remove(this);
        Seen = false;
    }

    /// <summary>A sphere in the world that holds everything it draws; a radius below 0 if that is nothing.</summary>
    public abstract (Vector3 Centre, float Radius) Bounds { get; }

    internal void See(int frame)
    {
        _seenIn = frame;
        if (Seen)
            return;
        Seen = true;
        for (var i = 0; i < Owner.Components.Count; i++)
            Owner.Components[i].Guard(static c => c.OnBecameVisible());
    }

    internal void ForgetIfUnseen(int frame) => Seen &= _seenIn == frame;

    private protected static (Vector3 Centre, float Radius) Around(Mesh? mesh, in Matrix4x4 toWorld)
    {
        if (mesh == null || mesh.Count == 0)
            return (Vector3.Zero, -1);
        var scale = MathF.Sqrt(MathF.Max(
            new Vector3(toWorld.M11, toWorld.M12, toWorld.M13).LengthSquared(),
            MathF.Max(new Vector3(toWorld.M21, toWorld.M22, toWorld.M23).LengthSquared(), new Vector3(toWorld.M31, toWorld.M32, toWorld.M33).LengthSquared())));
        return (Vector3.Transform((mesh.Min + mesh.Max) / 2, toWorld), Vector3.Distance(mesh.Min, mesh.Max) / 2 * scale);
    }
}
