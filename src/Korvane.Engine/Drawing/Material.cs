namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// How a surface takes light: colours and numbers by name, shared by all who use it. The renderer knows those
/// that have a property here; others belong to the code that sets and reads them.
/// </summary>
public sealed class Material
{
    private readonly Dictionary<string, Vector4> _values = [];

    public Material(string name = "") => Name = name;

    public string Name { get; }

    /// <summary>Multiplies the surface's own colours. An opacity below 1 lets shine through what lies behind.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Covers the surface's own colours by its opacity: white for a flash, grey for what is locked.</summary>
    public Color Cover { get; set; } = Color.Clear;

    /// <summary>Shines on the surface's edges, seen from any side: for whoever must stand out. Figures show the world's own where it is transparent.</summary>
    public Color Rim { get; set; } = Color.Clear;

    /// <summary>From 0, lit by the world, to 1, lit by nothing but itself.</summary>
    public float Glow { get; set; }

    /// <summary>Among see-through surfaces the highest draw last, before the distance counts.</summary>
    public int Order { get; set; }

    /// <summary>In metres: what lies so little behind it covers it all the same.</summary>
    public float Behind { get; set; }

    /// <summary>Rigid things sink into the ground in a <see cref="Camera.Clearing"/>.</summary>
    public bool Yields { get; set; }

    /// <summary>Of something flat: how much of the sky it shows at the horizon. Water is never without.</summary>
    public float Mirror { get; set; }

    /// <summary>It is only ever seen as a broken light in what mirrors, and stands upside down below it.</summary>
    public bool Mirrored { get; set; }

    /// <summary>How much of the world's snow stays on what looks up, from 0 to 1.</summary>
    public float Snow { get; set; }

    /// <summary>Moves all that has this material, without anybody touching the objects.</summary>
    public Vector3 Drift { get; set; }

    /// <summary>A material of one's own that starts out the same.</summary>
    public Material Copy()
    {
        var copy = new Material(Name)
        {
            Color = Color, Cover = Cover, Rim = Rim, Glow = Glow, Order = Order, Behind = Behind, Yields = Yields, Mirror = Mirror, Mirrored = Mirrored,
            Snow = Snow, Drift = Drift
        };
        foreach ((var name, var value) in _values)
            copy._values.Add(name, value);
        return copy;
    }

    public Vector4 GetVector(string name) => name == "_Color" ? new Vector4(Color.R, Color.G, Color.B, Color.A) : _values.GetValueOrDefault(name);

    public void SetVector(string name, Vector4 value)
    {
        if (name == "_Color")
            Color = new Color(value.X, value.Y, value.Z, value.W);
        else
            _values[name] = value;
    }

    public Color GetColor(string name) => GetVector(name) is var value ? new Color(value.X, value.Y, value.Z, value.W) : default;
    public float GetNumber(string name) => GetVector(name).X;
    public void SetNumber(string name, float value) => SetVector(name, new Vector4(value, 0, 0, 0));
}
