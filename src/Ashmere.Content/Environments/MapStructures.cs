namespace Ashmere.Content.Environments;

using Ashmere.Content.Weapons;
using static Korvane.Engine.Color;

/// <summary>
/// The places that players find and build on the map, about 10 m across: large enough to be seen among the houses. They
/// look south, where the player's eye is.
/// </summary>
public static class MapStructures
{
    private const float StoryLampScale = 2.6f;

    /// <summary>Where its light is.</summary>
    public const float StoryLampHeight = ShoreLamp.Height * StoryLampScale;

    /// <summary>A dark house that fungus has taken.</summary>
    public static MeshBuilder InfestedHouse()
    {
        var mesh = new MeshBuilder();
        mesh.Add(new HouseLook(Hex("#6E6A60"), Hex("#4A4038")) { Width = 9, Depth = 9, Height = 5, RoofHeight = 4 }.Build(), yaw: 163);
        for (var i = 0; i < 6; i++)
            mesh.Ball(new(-5 + i * 2, 1 + i % 2, -5.5f), 1.4f - 0.15f * (i % 3), i % 2 != 0 ? Hex("#D98B4A") : Hex("#E5B46A"), 6, 4);
        return mesh;
    }

    /// <summary>A house with warm windows and the player's own flag.</summary>
    public static MeshBuilder Safehouse()
    {
        var mesh = new MeshBuilder();
        mesh.Add(new HouseLook(Hex("#F0E2C6"), Hex("#3E8C86")) { Width = 8, Depth = 8, Height = 5, RoofHeight = 4, Lit = 1 }.Build(), yaw: 200);
        return Flag(mesh, new(5, 0, 0), 14, Inks.Mere);
    }

    /// <summary>The same as it grows: from a cottage to a small town with a tower.</summary>
    /// <param name="look">From 1 to 5.</param>
    public static MeshBuilder Safehouse(int look)
    {
        (var wall, var roof) = (Hex("#F0E2C6"), Hex("#3E8C86"));
        var mesh = new MeshBuilder();
        if (look == 1)
            return Flag(mesh.Add(new HouseLook(wall, roof) { Width = 7.5f, Depth = 7.5f, Height = 4.4f, RoofHeight = 4, Lit = 1 }.Build(), yaw: 200), new(5, 0, 0), 12, Inks.Mere);
        mesh.Add(new HouseLook(wall, roof) { Width = 9.5f, Depth = 9.5f, Height = 7.8f, RoofHeight = 5, Lit = 1 }.Build(), new(-1.4f, 0, 0), yaw: 200);
        if (look > 2)
            mesh.Add(new HouseLook(wall, Hex("#C8553A")) { Width = 6.2f, Depth = 6.8f, Height = 4.4f, RoofHeight = 3, Lit = 1, Seed = 4 }.Build(), new(4.9f, 0, -2), yaw: 200);
        if (look > 3)
            mesh.Box(new(-5.1f, 6.8f, 2.7f), new(3.4f, 13.6f, 3.4f), wall).Loft(4, roof, new(13.6f, 2.7f), new(17.7f, 0.1f));
        if (look > 4)
        {
            mesh.Add(
                new HouseLook(wall, Hex("#E0A33E")) { Width = 5.4f, Depth = 5.4f, Height = 5.6f, RoofHeight = 3.4f, Lit = 1, Seed = 9 }.Build(),
                new(-7.6f, 0, -3.6f), yaw: 170);
            mesh.Box(new(-1.4f, 13.4f, 0), new(2.2f, 2.6f, 2.2f), wall).Loft(4, Hex("#C8553A"), new(14.7f, 2), new(17, 0.1f));
        }

        return Flag(mesh, new(look > 2 ? 5.8f : 5.2f, 0, look > 2 ? 2.4f : 0), look > 3 ? 19 : 15, Inks.Mere);
    }

    public static MeshBuilder Stash() => new MeshBuilder().Add(ChestLook.Body(Hex("#3E7C86")).Add(ChestLook.Lid(Hex("#3E7C86")), ChestLook.Hinge), yaw: 151, scale: 5);

    /// <summary>It waits for somebody who lights it.</summary>
    public static MeshBuilder StoryLamp(bool isLit) => new MeshBuilder().Add(ShoreLamp.Build(isLit), yaw: 169, scale: StoryLampScale);

    /// <summary>Where a guild gathers: one tall flag on a ring of stones.</summary>
    public static MeshBuilder RallyFlag()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 7; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / 7);
            mesh.Ball(new(sin * 2.6f, 0.5f, cos * 2.6f), new Vector3(0.9f, 0.8f, 0.8f), Hex("#B9B39F"), 6, 4);
        }

        return Flag(mesh, Vector3.Zero, 15, Inks.Ember);
    }

    /// <param name="bells">The more, the harder it will be.</param>
    public static MeshBuilder Bait(int bells = 1) => new MeshBuilder().Add(Goods.Bait(bells), scale: 14);

    /// <summary>A barricade with a lookout. The raiders themselves are figures beside it.</summary>
    public static MeshBuilder RaiderPost()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 6; i++)
            mesh.Add(
                mesh.Part().Box(Vector3.Zero, new(1.4f, 2.6f, 0.4f), i % 2 == 0 ? Inks.Wood : Inks.Wood.Dark(0.8f)),
                new(-4.2f + 1.65f * i, 1.2f, -5 - 0.2f * (i % 2)), roll: i % 3 * 5 - 5);
        mesh.Box(new(0, 1.2f, -4.7f), new(10, 0.4f, 0.3f), Inks.Wood.Dark(0.7f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Limb(new(side * 1.4f, 0, 3), new(side * 1.1f, 8, 3), 0.25f, 0.2f, Inks.Wood.Dark(0.85f), 4);
            mesh.Limb(new(side * 1.4f, 0, 5.4f), new(side * 1.1f, 8, 5.2f), 0.25f, 0.2f, Inks.Wood.Dark(0.85f), 4);
        }

        mesh.Box(new(0, 8, 4.1f), new(3.4f, 0.3f, 3.4f), Inks.Wood);
        mesh.Box(new(0, 8.9f, 2.5f), new(3.4f, 1.5f, 0.2f), Hex("#8E4A3A"));
        return Flag(mesh, new(-1.1f, 8, 5.2f), 5, Hex("#2C2A30"));
    }

    private static MeshBuilder Flag(MeshBuilder mesh, Vector3 foot, float height, Color cloth)
    {
        var top = foot + new Vector3(0, height, 0);
        mesh.Limb(foot, top, 0.25f, 0.2f, Inks.Wood, 5);
        return mesh.Sheet(
            cloth, top, top + new Vector3(0.43f, -0.07f, 0) * height, top + new Vector3(0.43f, -0.285f, 0) * height,
            top + new Vector3(0, -0.285f, 0) * height);
    }
}
