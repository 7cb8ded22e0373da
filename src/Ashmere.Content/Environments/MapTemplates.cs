using Ashmere.Map;
using Ashmere.Map.Decorators;
using Ashmere.Map.Features;
using Ashmere.Content.Shapes;
using Korvane.Engine;

namespace Ashmere.Content.Environments;

/// <summary>What the map is made from.</summary>
public static class MapTemplates
{
    /// <summary>The map view with its styles, names and trees.</summary>
    public static SceneObject View(MapLook look)
    {
        var view = new SceneObject(nameof(MapView));
        view.Add(new MapFeatureService { Sources = { new GrownTown() } });
        view.Add(new MapView { MapStyle = look.Styles() });
        view.Add(new RoadLabelDecorator { Ink = look.Names });
        view.Add<ForestDecorator>();
        view.Add<ExtrudedStructureDecorator>();
        return view;
    }

    /// <summary>Small groves, as parks have few places for trees and want to look green all the same.</summary>
    public static SceneObject[] Trees() =>
    [
        Grove("Oaks", new(0, 0), new(7, 3), new(-4, 7), new(2, -8)),
        Grove("Firs", new(0, 0), new(5, -4), new(-6, -2), new(1, 6), new(-2, -9)),
        Grove("Mixed", new(0, 0), new(8, 1), new(-5, 5)),
    ];

    private static SceneObject Grove(string name, params ReadOnlySpan<System.Numerics.Vector2> places)
    {
        var mesh = new MeshBuilder();
        for (int i = 0; i < places.Length; i++)
        {
            Color crown = Color.Hex(i % 2 == 0 ? "#5F8A55" : "#4F7A50");
            MeshBuilder tree = name == "Firs" || (name == "Mixed" && i == 1) ? Props.Fir(crown) : Props.RoundTree(crown, i);
            mesh.Add(tree, new(places[i].X, 0, places[i].Y), yaw: i * 70, scale: 1.7f + 0.25f * (i % 3));
        }

        var grove = new SceneObject(name);
        grove.Add(new MeshView { Mesh = mesh.ToMesh(name), Still = true });
        return grove;
    }
}
