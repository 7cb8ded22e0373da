namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using static Ashmere.Content.Figures.Motion.Words;
using static Korvane.Engine.Color;

/// <summary>Somebody paints a name on a boat at the shore.</summary>
internal static class BoatStage
{
    private const int Stations = 10, Strakes = 5;

    private static readonly Vector3 s_boat = new(-0.35f, 0.04f, 0.9f), s_painter = new(0.95f, 0, -0.35f);

    public static UiNode Create()
    {
        var time = Daylight.Day;
        var light = time.Light with { ToSun = new(-0.5f, 0.6f, -0.55f) };
        var place = new Scenery("Beach");
        place.AddRectangle(0, time.Water, -160, -20, 160, 240);
        place.AddPath(1, 17.4f, Lerp(time.Water, Hex("#F6EEDC"), 0.6f), new(-20, -5.2f), new(0, -5), new(20, -5.6f));
        place.AddPath(2, 16.6f, Hex("#CDB88C"), new(-20, -5.2f), new(0, -5), new(20, -5.6f));
        var solids = place.Solids;
        var chance = new Random(4);
        for (var i = 0; i < 26; i++)
            solids.Ball(
                new((chance.NextSingle() - 0.5f) * 9, 0, -2.4f + chance.NextSingle() * 5), new Vector3(0.05f + chance.NextSingle() * 0.09f, 0.05f, 0.07f),
                Hex(i % 3 == 0 ? "#A9B0A2" : "#C9B48C"), 6, 4, i);
        for (var i = 0; i < 46; i++)
        {
            float x = (i % 2 == 0 ? 1 : -1) * (2 + chance.NextSingle() * 4), z = 1.4f + chance.NextSingle() * 2.4f, high = 0.6f + chance.NextSingle() * 0.9f;
            solids.Limb(new(x, 0, z), new(x + (chance.NextSingle() - 0.5f) * 0.3f, high, z), 0.022f, 0.005f, Hex(i % 3 == 0 ? "#B7A65A" : "#5F8A55"), 3);
        }

        // On its side a little, as boats lie on a beach.
        solids.Add(Boat(Hex("#F3EBDA"), Hex("#2B7F79")), s_boat, yaw: 88, roll: 10, scale: 1.16f);
        foreach (var x in (ReadOnlySpan<float>)[-0.9f, 0.7f])
            solids.Limb(s_boat + new Vector3(x, 0.02f, -0.7f), s_boat + new Vector3(x, 0.02f, 0.6f), 0.07f, 0.07f, Inks.Wood, 6);
        solids.Add(
            new MeshBuilder().Loft(9, Inks.Steel, new(0, 0.1f), new(0.2f, 0.11f)).Loft(9, Inks.Mere, new(0.19f, 0.095f), new(0.205f, 0.095f)),
            s_painter + new Vector3(-0.62f, 0, -0.3f));

        var stage = new SceneObject("BoatStage") { Transform = { LocalPosition = new(5700, 0, 0) } };
        stage.AddChild(place.ToObject());
        stage.AddChild(new SceneObject("Hills"))
            .Add(new MeshView { Mesh = ChapterStages.Hills("#B9D2BE", "#9CC0AE", "#7FAE9E", nearHeight: 8.5f).ToMesh("BoatHills"), CastsShadow = false });
        var painter = ResultStages.Posed(Heroes.Player, s_painter, -14, Paint);
        var brush = painter.Find(Skeleton.NameOf(Bone.RightHand))!.AddChild(
            new MeshBuilder().Limb(new(0, -0.1f, 0), new(0, 0.13f, 0), 0.012f, 0.01f, Inks.Wood, 5).Box(new(0, 0.17f, 0), new(0.035f, 0.08f, 0.02f), Inks.Mere).ToObject("Brush"));
        (brush.Transform.LocalPosition, brush.Transform.LocalRotation) = (new(0, -0.09f, 0.04f), Angles.ToRotation(70, 0));
        stage.AddChild(painter);
        return Filmed.Outdoors(stage, light, new(0, 1.42f, -7.6f), 5.2f, 44, new(0.067f, 0.81f), 0.148f, 0.585f);
    }

    /// <summary>Its bow ahead and its keel on the ground.</summary>
    internal static MeshBuilder Boat(Color hull, Color stripe, float length = 0.86f)
    {
        var mesh = new MeshBuilder();
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (var i = 0; i < Stations; i++)
            {
                for (var k = 0; k < Strakes; k++)
                    mesh.Sheet(
                        k >= Strakes - 2 ? stripe : k == 0 ? hull.Dark(0.86f) : hull, Plank(i, k, side), Plank(i + 1, k, side), Plank(i + 1, k + 1, side),
                        Plank(i, k + 1, side));
                mesh.Limb(Plank(i, Strakes, side), Plank(i + 1, Strakes, side), 0.035f, 0.035f, Inks.Wood, 5);
            }
        }

        Span<Vector3> transom = stackalloc Vector3[Strakes * 2 + 1];
        for (var k = 0; k <= Strakes; k++)
            (transom[Strakes + k], transom[Strakes - k]) = (Plank(0, k, 1), Plank(0, k, -1));
        mesh.Sheet(Inks.Wood.Light(0.1f), transom);
        // Boards to stand on, a small deck at the bow, and seats.
        for (var i = 0; i < Stations - 1; i++)
            mesh.Sheet(Inks.Wood.Dark(0.9f - 0.08f * (i % 2)), Plank(i, 3, -1), Plank(i, 3, 1), Plank(i + 1, 3, 1), Plank(i + 1, 3, -1));
        for (var i = Stations - 2; i < Stations; i++)
            mesh.Sheet(Inks.Wood.Light(0.14f), Plank(i, Strakes, -1), Plank(i, Strakes, 1), Plank(i + 1, Strakes, 1), Plank(i + 1, Strakes, -1));
        foreach (var z in (ReadOnlySpan<float>)[-0.95f, 0.1f])
            mesh.Box(new(0, 0.47f, z * length), new(1.16f, 0.05f, 0.26f), Inks.Wood.Light(0.12f));
        return mesh.Limb(Plank(Stations, 0, 0) + new Vector3(0, 0, 0.02f), Plank(Stations, Strakes, 0) + new Vector3(0, 0.06f, 0.03f), 0.055f, 0.05f, Inks.Wood, 6);

        Vector3 Plank(int station, int strake, float side)
        {
            float t = station / (float)Stations, along = -1.75f + 3.7f * t, angle = strake / (float)Strakes;
            var beam = 0.66f * MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Max(0, t - 0.32f) / 0.69f, 2.3f)), 0.8f) * (0.82f + 0.18f * MathF.Min(1, t / 0.3f));
            float sheer = 0.56f + 0.3f * t * t + 0.08f * (1 - t) * (1 - t), rise = 0.14f * t * t * t;
            (var sin, var cos) = MathF.SinCos(angle * MathF.PI / 2);
            return new(side * beam * MathF.Pow(sin, 0.8f), rise + (sheer - rise) * MathF.Pow(1 - cos, 0.85f), (along + 0.12f * angle * t) * length);
        }
    }

    private static void Paint(Stance body, float time, IAnimationValues values)
    {
        var stroke = Wave(time * 2);
        body.Hips(new(0, -0.3f, -0.06f), 14);
        body.Turn(Bone.Spine, 6, 2);
        body.Turn(Bone.Chest, 8, 4 + stroke);
        body.Turn(Bone.Head, -6, -4, 8);
        body.Foot(0, new(0.07f, 0, 0.2f), yaw: 12);
        body.Foot(3, new(-0.07f, 0, -0.26f), 22, -8);
        body.Hand(0, new(0.12f, 0.86f + 0.02f * stroke, 0.56f), Angles.ToRotation(-24, -10));
        body.Hand(3, new(-0.14f, 0.74f, 0.24f), Angles.ToRotation(0, 40));
    }
}
