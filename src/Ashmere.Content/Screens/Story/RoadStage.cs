namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;
using Ashmere.Content.Portraits;
using static Korvane.Engine.Color;

/// <summary>The shore road, with a lamp for each mission of the campaign. Those that are lit tell how far it has come.</summary>
internal static class RoadStage
{
    /// <summary>From one lamp to the next, in metres.</summary>
    public const float Step = 6;

    /// <summary>Beyond both ends of the road, in metres: a wide window sees far along the shore.</summary>
    private const float Beyond = 500;

    private static readonly Shot s_shot = new(new(0, 4.2f, -30), new(0, 3.6f, 0), 38.6f);
    private static readonly Daylight s_time = Daylight.Dusk;

    public static UiNode Create(StorylinePopup popup)
    {
        var end = (RoadSights.Count + 3) * Step;
        var stage = new SceneObject("RoadStage") { Transform = { LocalPosition = new(3100, 0, 0) } };
        var ground = new Scenery("Shore");
        ground.AddRectangle(0, s_time.Water, -Beyond, 7, end + Beyond, 300);
        ground.AddRectangle(1, s_time.Ground, -Beyond, -40, end + Beyond, 8);
        ground.AddRectangle(2, s_time.Road, -Beyond, -2.6f, end + Beyond, -0.4f);
        var chance = new Random(5);
        for (float x = -60; x < end + 30; x += 7)
            ground.AddPatch(2, Color.Lerp(s_time.Ground, s_time.Park, 0.6f), new(x, -12 + chance.NextSingle() * 7), new(3 + chance.NextSingle() * 4, 1.5f), chance);
        for (var i = 0; i < 3; i++)
            stage.AddChild(new SceneObject("Ground")).Add(new MeshView { Mesh = ground.Ground(i).ToMesh("ShoreRoad"), GroundOrder = i + 1, CastsShadow = false });
        stage.AddChild(new SceneObject("Sights")).Add(new MeshView { Mesh = RoadSights.Build(Step).ToMesh("Sights") });
        var road = new StoryRoad { Popup = popup };
        for (var i = 0; i < RoadSights.Count; i++)
            road.Lamps.Add((Lamp(i, lit: true), Lamp(i, lit: false)));
        var walker = Cast.Walker(Heroes.Player).Copy();
        (walker.Transform.LocalPosition, walker.Transform.LocalRotation) = (new(0, 0, -1.5f), Angles.ToRotation(0, 90));
        stage.AddChild(walker);
        var view = Filmed.Create(stage, s_time.Light, s_shot.Eye, s_shot.Turn, s_shot.FieldOfView, far: 320);
        (road.Camera, road.Walker) = (stage.Find("Camera")!.Transform, walker.Transform);
        view.Add(road);
        return view;

        SceneObject Lamp(int index, bool lit)
        {
            var lamp = stage.AddChild(new SceneObject("Lamp") { Transform = { LocalPosition = new(index * Step - 0.9f, 0, 0.2f) } });
            lamp.Add(new MeshView { Mesh = Props.Lamp(lit).ToMesh(lit ? "LitLamp" : "Lamp") });
            return lamp;
        }
    }
}
