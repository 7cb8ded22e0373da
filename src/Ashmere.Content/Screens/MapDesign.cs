/*
 * Builds the map scene from plain nodes: a Center with avatar, camera pivot and ground, then
 * markers, time of day and the touch controls. One UXConfig is shared by the camera, the view
 * root's node and the controls, so they work from the same settings. The camera component is made
 * before the nodes because both the Center and the time of day take it.
 */
using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Content.Environments;
using Ashmere.Content.Shapes;
using Ashmere.Map;
using Ashmere.UX;
using Ashmere.UX.UserInput;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

public sealed class MapDesign : SceneDesign
{
    /// <summary>Figures are larger than life, or nobody would see them among the houses.</summary>
    public const float FigureScale = 6.6f;

    /// <summary>
    /// Half the side of the ground, which makes it 12,000 across. With the camera's far plane at
    /// 1500, its edge stays out of sight while the camera is near the middle.
    /// </summary>
    private const float GroundReach = 6000;

    public override IEnumerable<SceneObject> Build()
    {
        var config = new UXConfig();
        var avatar = At("AvatarContainer", Vector3.Zero);
        avatar.Transform.LocalScale = new Vector3(FigureScale);
        var nearTarget = At("NearTarget", new(1, 0, 58));
        var farTarget = At("FarTarget", new(0, 0, 90));
        var roamTarget = At("RoamTarget", new(0, 0, 40));
        // Max zoom is the near view, 114 away against 330, and free roaming comes nearer still
        // with 90 and 260. The two far views share one target. Both fog ends, 560 and 1100, fall
        // short of the camera's far plane at 1500.
        var camera = new MapCamera
        {
            UXConfig = config,
            MaxZoom = new() { Distance = 114, Pitch = 33, FOV = 54, Target = nearTarget.Transform },
            MinZoom = new() { Distance = 330, Pitch = 44, FOV = 50, Target = farTarget.Transform },
            MaxFreeRoamZoom = new() { Distance = 90, Pitch = 27, FOV = 56, Target = roamTarget.Transform },
            MinFreeRoamZoom = new() { Distance = 260, Pitch = 40, FOV = 52, Target = farTarget.Transform },
            MinFogStartDistance = 150,
            MinFogEndDistance = 560,
            MaxFogStartDistance = 420,
            MaxFogEndDistance = 1100,
        };
        var center = Node("Center",
            avatar,
            Node("Pivot", Node("MapCamera", new Camera { Near = 2, Far = 1500 }, camera), nearTarget, farTarget, roamTarget),
            Node("Ground", new MeshView { Mesh = Plane(), Material = MapAssets.Look.Ground, GroundOrder = 1 }));
        var origin = Node("TextureFloatingOrigin");
        yield return Node("MapViewRoot",
            new MapViewRoot { Center = center, AvatarContainer = avatar, TextureFloatingOrigin = origin },
            new IdleFramerateThrottle { ConfigName = "Map" },
            config,
            center);
        yield return origin;
        yield return Node("MapMarkers", new MapMarkerManager());
        yield return Node("TimeOfDay", MapAssets.TimeOfDay(camera));
        yield return new UiNode("MapControls")
        {
            new Canvas { SortingOrder = -100 },
            new UiNode("Touch") { new UiHitArea(), new MapControls { AvatarPos = center, UXConfig = config } }.Fill(),
        };
    }

    /// <summary>
    /// Children and components come in one list and are told apart by type, then added in the order
    /// given. A part that is neither fails at the cast.
    /// </summary>
    private static SceneObject Node(string name, params ReadOnlySpan<SceneEntity> parts)
    {
        var node = new SceneObject(name);
        foreach (var part in parts)
        {
            if (part is SceneObject child)
                node.AddChild(child);
            else
                node.Add((SceneComponent)part);
        }

        return node;
    }

    /// <summary>
    /// The place is local, so the three targets are measured from the Pivot they are hung under.
    /// </summary>
    private static SceneObject At(string name, Vector3 place)
    {
        var node = new SceneObject(name);
        node.Transform.LocalPosition = place;
        return node;
    }

    private static Mesh Plane() => new MeshBuilder { Grain = 0 }.Ground(Color.White, 0,
        new(-GroundReach, -GroundReach), new(GroundReach, -GroundReach), new(GroundReach, GroundReach), new(-GroundReach, GroundReach)).ToMesh("Ground");
}
