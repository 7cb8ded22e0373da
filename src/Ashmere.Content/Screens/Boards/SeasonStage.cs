/*
 * Sets up the filmed shore with its sky, and builds the shore itself for a given tier. `Create`
 * leaves the shore empty and hands it to a `SeasonShore`, which clears it and calls `Build` when
 * its tier changes. `Build` gathers ground, ice, grass and the tier's light in one `Scenery`,
 * turns that into an object and then adds the hills and the cheering people as its children.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Portraits;

/// <summary>The guild by the light that it has reached.</summary>
internal static class SeasonStage
{
    private static readonly Shot s_shot = new(new(0, 2.2f, -12.2f), new(0, 1.02f, 0), 44);
    private static readonly LightPalette s_sky = Daylight.Day.Light with
    {
        SkyTop = Color.Hex("#4F8F97"),
        SkyUpper = Color.Hex("#8FB7A6"),
        SkyLower = Color.Hex("#DCD3A4"),
        Fog = Color.Hex("#F6DDA6"),
        Disc = Color.Hex("#FFF6DC")
    };

    /// <summary>
    /// `Side` has to be 1 or -1, as `Cheers` multiplies by it to mirror the pose. The line bends:
    /// the one in the middle stands nearest to the camera, at a Z of 1, the outer ones at 2.6 and
    /// 2.7.
    /// </summary>
    private static readonly (string Name, float X, float Z, float Side, bool Both)[] s_members =
        [("Bram", -2.1f, 2.6f, 1, false), ("Ottilie", -1.18f, 1.5f, -1, true), ("Maren", 0.02f, 1, 1, true), ("Freya", 1.16f, 1.7f, -1, false), ("Joachim", 2.15f, 2.7f, 1, true)];

    /// <summary>Empty until its <see cref="SeasonShore"/> knows the tier.</summary>
    public static UiNode Create()
    {
        var stage = new SceneObject("SeasonStage") { Transform = { LocalPosition = new(5800, 0, 0) } };
        var shore = stage.AddChild(new SceneObject("Shore"));
        return new UiNode("Season")
        {
            new UiNode("Sky") { new LakeSky { Light = s_sky, Horizon = 0.615f, Width = 4, Sun = new(0.086f, 0.75f), SunRadius = 0.1f } }.Fill(),
            Filmed.Create(stage, s_shot, GuildStages.Morning, far: 260).Fill(),
            new SeasonShore { Place = shore },
        }.Fill().Beyond();
    }

    public static SceneObject Build(int tier)
    {
        Color sea = Color.Hex("#4FA3A4"), ice = Color.Hex("#E6EEE4");
        var place = new Scenery("Thaw");
        place.AddRectangle(0, sea, -160, -20, 160, 240);
        // A fixed seed, so ice and grass lie the same for each tier, and only the light differs
        // when the shore is built anew.
        var chance = new Random(8);
        for (var i = 0; i < 34; i++)
        {
            // Floes go out from 13 to 82.3. They spread wider with the distance, from 16.5 to
            // either side up to about 51, and take on more of the sea's colour, from 0.08 to 0.41.
            var z = 13 + i * 2.1f;
            place.AddPatch(
                1, Color.Lerp(ice, sea, 0.08f + 0.01f * i), new((chance.NextSingle() - 0.5f) * (20 + z), z),
                new(1.6f + chance.NextSingle() * 1.8f, 0.5f + chance.NextSingle() * 0.5f), chance);
        }

        place.AddPath(2, 34, Color.Hex("#D9C9A0"), new(-30, -2.4f), new(0, -1.8f), new(34, -2.8f));
        place.AddPath(3, 33, Color.Hex("#8FB07A"), new(-30, -2.8f), new(0, -2.2f), new(34, -3.2f));
        for (var i = 0; i < 16; i++)
            place.AddPatch(
                4, ice, new((chance.NextSingle() - 0.5f) * 15, -3 + chance.NextSingle() * 12),
                new(0.7f + chance.NextSingle(), 0.35f + chance.NextSingle() * 0.4f), chance);
        place.AddPath(5, 1.1f, Color.Hex("#EBDDB8"), new(2.4f, -9), new(1.4f, -3), new(2.3f, 3), new(1.3f, 10));
        for (var i = 0; i < 130; i++)
        {
            float x = (chance.NextSingle() - 0.5f) * 30, z = -3 + chance.NextSingle() * 13, high = 0.12f + chance.NextSingle() * 0.24f;
            place.Solids.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.14f, high, z), 0.028f, 0.005f, Color.Hex(i % 4 == 0 ? "#D9B45F" : "#6F8F52"), 3);
        }

        // Stands just beyond the end of the path at (1.3, 10). The first three lights are
        // enlarged, and every other tier gets 0.95. It has to join the solids before `ToObject`
        // turns them into the shore.
        place.Solids.Add(TierLights.Build(tier), new(1.3f, 0, 11), yaw: 172, scale: tier switch { 1 => 2.6f, 2 => 2.4f, 3 => 1.7f, _ => 0.95f });
        var shore = place.ToObject();
        shore.AddChild(new SceneObject("Hills"))
            .Add(new MeshView { Mesh = ChapterStages.Hills("#B9D2BE", "#9CC0AE", "#7FAE9E").ToMesh("SeasonHills"), Fog = false, CastsShadow = false });
        // The angle follows the place, so the two ends of the line turn opposite ways: Bram at
        // -2.1 gets 161.1, Joachim at 2.15 gets 199.35.
        foreach ((var name, var x, var z, var side, var both) in s_members)
            GuildStages.AddPerson(shore, name, new(x, 0, z), 180 + x * 9, Cheers(side, both));
        return shore;
    }

    private static Movement Cheers(float side, bool both) => (body, time, _) =>
    {
        // `Raise` comes first, so that the second hand is placed after it. That hand is mirrored
        // by `side`: for 1 it is hand 3 at an X of -0.42, for -1 hand 0 at 0.42.
        Cheering.Raise(body, time, side);
        if (both)
            body.Hand((byte)(side > 0 ? 3 : 0), new(-0.42f * side, 1.88f, 0.08f), Angles.ToRotation(-70, -14 * side, -8 * side));
    };
}
