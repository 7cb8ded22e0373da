using System.Numerics;
using Ashmere.Content.Shapes;
using Korvane.Engine;
using static Korvane.Engine.Color;

namespace Ashmere.Content.Environments;

/// <summary>A house with a gable at either end. Its door is ahead.</summary>
public sealed record HouseLook(Color Wall, Color Roof)
{
    public float Width { get; init; } = 6;
    public float Depth { get; init; } = 7;
    public float Height { get; init; } = 3.2f;
    public float RoofHeight { get; init; } = 2;

    /// <summary>What share of the windows is lit.</summary>
    public float Lit { get; init; }

    public int Seed { get; init; } = 1;

    public MeshBuilder Build()
    {
        var mesh = new MeshBuilder();
        var chance = new Random(Seed);
        (float w, float d, float top) = (Width / 2, Depth / 2, Height + RoofHeight);
        const float Eaves = 0.35f;
        mesh.Box(new(0, Height / 2, 0), new(Width, Height, Depth), Wall);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Sheet(
                Roof, new(side * (w + Eaves), Height - 0.1f, -d - Eaves), new(side * (w + Eaves), Height - 0.1f, d + Eaves), new(0, top, d + Eaves),
                new(0, top, -d - Eaves));
            mesh.Face(Vector3.Zero, Wall, new(-w, Height, side * d), new(w, Height, side * d), new(0, Height + RoofHeight * 0.93f, side * d));
            for (float z = -d + 1.4f; z < d - 0.8f; z += 2.1f)
                AddWindow(mesh, chance, new(side * w, Height * 0.56f, z), yaw: side * 90);
            AddWindow(mesh, chance, new(w / 2, Height * 0.56f, side * d), yaw: side > 0 ? 0 : 180);
        }

        mesh.Box(new(-w / 2, 1, d), new(1, 2, 0.1f), Hex("#4A3A34"));
        return mesh.Box(new(-Width * 0.2f, Height + RoofHeight * 0.8f, -Depth * 0.2f), new(0.7f, 1.4f, 0.7f), Wall.Dark(0.75f));
    }

    private void AddWindow(MeshBuilder mesh, Random chance, Vector3 at, float yaw)
    {
        bool lit = chance.NextSingle() < Lit;
        MeshBuilder window = mesh.Part().Box(Vector3.Zero, new(1.1f, 1.3f, 0.08f), Wall.Dark(0.7f));
        window.Glow = lit ? 0.9f : 0;
        window.Box(new(0, 0, 0.03f), new(0.9f, 1.1f, 0.08f), lit ? Inks.Lantern : Hex("#2C3A40"));
        window.Glow = 0;
        if (!lit && chance.NextSingle() < 0.5f)
            window.Add(window.Part().Box(Vector3.Zero, new(1.4f, 0.2f, 0.06f), Hex("#8A6A4C")), new(0, 0, 0.09f), roll: 14);
        mesh.Add(window, at, yaw);
    }
}
