/*
 * Builds a picture of a street with houses, lanterns and two figures, in a summer or a darker
 * version. Take makes one instance, whose constructor settles everything that differs by season,
 * and hands its light and its Build method to CardArt.Scene. Build puts the ground, the lamps and
 * the posed figures under one stage object. The fields are set once and only carry the season's
 * values to these steps.
 */
namespace Ashmere.Content;

using Ashmere.Content.Figures;
using Ashmere.Content.Portraits;

/// <summary>The street on the evening of a fair: every lamp is out of doors. In summer they are lit long before dark.</summary>
internal sealed class FairPicture
{
    /// <summary>
    /// Ground picks a pair with i % 3, so a list of fewer than three would throw, and a fourth pair
    /// would stay unseen until that 3 changes.
    /// </summary>
    private static readonly (Color Wall, Color Roof)[] s_houses =
        [(Color.Hex("#9DB0A2"), Color.Hex("#5A4A44")), (Color.Hex("#D9C29C"), Color.Hex("#A2503A")), (Color.Hex("#C98D6B"), Color.Hex("#59493F"))];

    private readonly Color _sky, _disc, _meadow, _road;
    private readonly LightPalette _light;
    private readonly string _guest, _companion;

    private FairPicture(bool isSummer)
    {
        // From the lamps in the street, and from the window behind whoever looks.
        _light = (isSummer ? Daylight.Day : Daylight.Night).Light with { ToSun = Vector3.Normalize(new(-0.3f, 0.5f, -0.8f)), Sun = Color.Hex(isSummer ? "#FFE2B0" : "#A08C78") };
        (_sky, _disc, _meadow, _road) = isSummer
            ? (Color.Hex("#F0A868"), Color.Hex("#FFF0B8"), Color.Hex("#9DB56A"), Color.Hex("#D9C29C"))
            : (Color.Hex("#14303E"), Color.Hex("#F6EEDC"), Color.Hex("#7C8A78"), Color.Hex("#8C9AA0"));
        (_guest, _companion) = isSummer ? ("Oona", "Piet") : ("Vossel", "Suri");
    }

    public static Picture Take(string name, bool isSummer)
    {
        var fair = new FairPicture(isSummer);
        return CardArt.Scene(name, new(new(0.4f, 1.25f, -1.2f), new(0, 1.75f, 10), 46, 1032, 520) { Light = fair._light, Far = 200 }, fair.Build);
    }

    private SceneObject Build()
    {
        var stage = new SceneObject("Fair");
        stage.AddChild(Ground().ToObject("Street"));
        stage.AddChild(Lamps().ToObject("Lamps"));
        Place(Cast.Hero(_guest), new(-0.85f, 0, 3.6f), 165);
        Place(Cast.Walker(_companion), new(0.95f, 0, 4.3f), 205);
        return stage;

        void Place(SceneObject figure, Vector3 at, float yaw)
        {
            // Works on a copy, so that place, turn and the animator's setting don't reach the
            // object that Cast returned. The figure needs an Animator, or setting "loadout" fails
            // on null.
            var posed = figure.Copy();
            (posed.Transform.LocalPosition, posed.Transform.LocalRotation) = (at, Angles.ToRotation(0, yaw));
            posed.Get<Animator>()!.SetBool("loadout", true);
            stage.AddChild(posed);
        }
    }

    private MeshBuilder Ground()
    {
        var mesh = new MeshBuilder { Grain = 0, Glow = 1 };
        mesh.Box(new(0, 30, 120), new(300, 90, 1), _sky);
        // Each disc lies as far behind 90 as its radius: at 111, 106 and 101. The bright one thus
        // stands in front of the wider, fainter ones, which show as halos around it.
        foreach ((var radius, var share) in (ReadOnlySpan<(float, float)>)[(21, 0.07f), (16, 0.14f), (11, 1)])
            mesh.Ball(new(4, 26, 90 + radius), new Vector3(radius, radius, 0.1f), Color.Lerp(_sky, _disc, share), 32, 16);
        mesh.Glow = 0;
        mesh.Box(new(0, -0.1f, 50), new(160, 0.2f, 130), _meadow).Box(new(0, -0.04f, 50), new(7, 0.1f, 130), _road);
        for (var i = 0; i < 12; i++)
            mesh.Box(new(0, 0.02f, 2 + i * 4), new(0.14f, 0.02f, 1.8f), Color.Hex("#B9C7C4"));
        for (var i = 0; i < 6; i++)
        {
            // Even houses stand at negative x and odd ones opposite, as i / 2 drops the remainder.
            // House 4 gets side -1, depth 7 + 2 * 10.5 = 28, the second pair of colours and a
            // height of 4.6.
            var side = i % 2 * 2 - 1;
            (var wall, var roof) = s_houses[i % 3];
            var house = new HouseLook(wall, roof) { Width = 7, Depth = 8, Height = 3.6f + i % 3, RoofHeight = 2.6f, Lit = 0.34f, Seed = i + 3 };
            mesh.Add(house.Build(), new(side * 9.6f, 0, 7 + i / 2 * 10.5f), yaw: side * -90);
        }

        return mesh;
    }

    private static MeshBuilder Lamps()
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < 7; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
                mesh.Add(Props.Lantern(), new(side * (2.6f + i % 2 * 0.3f), 0.3f, 4.2f + i * 3.4f), yaw: i * 31, scale: 2.6f);
            if (i == 0)
                continue;
            // Ten pieces join eleven points, but lanterns hang only from the nine inner ones; the
            // ends, at height 4.7, stay bare. The middle sags to 3.8.
            for (var k = 0; k < 10; k++)
            {
                mesh.Limb(Hang(k, i), Hang(k + 1, i), 0.02f, 0.02f, Inks.Gun, 3);
                if (k > 0)
                    mesh.Add(Props.Lantern(), Hang(k, i) - new Vector3(0, 0.32f, 0), scale: 1.6f);
            }
        }

        return mesh;
    }

    /// <summary>A tenth of the way along a line between the roofs.</summary>
    private static Vector3 Hang(int tenth, int line) => new(-5.4f + tenth * 1.08f, 4.7f - MathF.Sin(tenth * MathF.PI / 10) * 0.9f, 5 + line * 4.6f);
}
