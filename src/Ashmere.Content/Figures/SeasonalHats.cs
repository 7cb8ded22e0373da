namespace Ashmere.Content.Figures;

using static Korvane.Engine.Color;

/// <summary>What the dead wear on holidays. The origin is the crown of the head, where the object "HatHolder" is.</summary>
public static class SeasonalHats
{
    /// <summary>A knitted cap that has seen warmer winters.</summary>
    public static MeshBuilder Winter()
    {
        var mesh = new MeshBuilder();
        mesh.Loft(8, Inks.Bone, new(-0.07f, 0.14f, 0.145f), new(-0.02f, 0.142f, 0.147f));
        mesh.Tube(
            7, Inks.Rot, new(new(0, -0.03f, 0), 0.13f), new(new(0, 0.08f, -0.01f), 0.1f), new(new(0.05f, 0.15f, -0.05f), 0.055f),
            new(new(0.12f, 0.13f, -0.09f), 0.02f));
        return mesh.Ball(new(0.14f, 0.11f, -0.1f), 0.042f, Inks.Bone, 6, 4);
    }

    /// <summary>A hollow pumpkin.</summary>
    public static MeshBuilder Harvest()
    {
        var mesh = new MeshBuilder();
        mesh.Ball(new(0, 0.02f, 0), new Vector3(0.19f, 0.13f, 0.19f), Hex("#EF8A2B"), 8, 5);
        return mesh.Limb(new(0, 0.13f, 0), new(0.03f, 0.22f, 0), 0.03f, 0.018f, Hex("#5E7A4C"), 5);
    }
}
