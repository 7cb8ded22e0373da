using System.Globalization;
using System.Numerics;
using Ashmere.Content.Environments;
using Ashmere.Content.Figures;
using Ashmere.Map;
using Ashmere.Map.Features;
using Ashmere.Model;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>
/// The map around a place, with the player walking north. Words: a time of day, latitude and longitude, and an extract:
/// `--scene "Map Night 43.734 7.42 monaco.osm.gz"`.
/// </summary>
public sealed class MapScene : DeveloperScene
{
    public override void Open(World world)
    {
        Daylight time = Words.Select(w => w.ToUpperInvariant()).FirstOrDefault() switch
        {
            "DUSK" => Daylight.Dusk,
            "NIGHT" => Daylight.Night,
            "HOLIDAY" => Daylight.Holiday,
            _ => Daylight.Day,
        };
        var place = Words is [_, var latitude, var longitude, ..]
            ? new GeoCoordinates(double.Parse(longitude, CultureInfo.InvariantCulture), double.Parse(latitude, CultureInfo.InvariantCulture))
            : new GeoCoordinates(11.5, 48.2);
        Atmosphere.Map(world, time);
        Camera camera = Stage.Camera(world, new(-2, 62, -96), new(1, 0, 58), 54);

        var service = new MapFeatureService();
        if (Words is [_, _, _, var extract])
            service.Sources.Add(ExtractStore.Open(extract, Path.Combine(world.Use<Folders>().Temporary, "maps")));
        service.Sources.Add(new GrownTown());
        var look = new MapLook();
        foreach ((Material material, Color color) in look.At(time).Inks)
            material.Color = color;
        MapFeatureStyleDefinitions styles = look.Styles();
        styles.Initialize();
        foreach ((FeatureKind kind, FeatureStyle style) in styles.GetOptions())
            service.Styles[kind] = style;
        service.Creating += styles.ApplyTo;
        world.ActiveScene.Add("Map").Add(service);
        service.SetFloatingOrigin(place);
        Animator avatar = Stage.Place(world, Cast.Walker(Heroes.Avatar), Vector3.Zero, yaw: 0, scale: 6.6f).Get<Animator>()!;
        avatar.SetBool("map", true);
        avatar.Owner.Add(new Stroll { Service = service, Camera = camera });
        world.ActiveScene.Add(new SceneObject("Ground")).Add(new MeshView
        {
            Mesh = new Shapes.MeshBuilder { Grain = 0 }.Ground(Color.White, 0, new(-3000, -3000), new(3000, -3000), new(3000, 3000), new(-3000, 3000)).ToMesh("Ground"),
            Material = look.Ground,
            GroundOrder = 1,
        });
    }

    /// <summary>Walks north and loads the map ahead.</summary>
    private sealed class Stroll : SceneComponent
    {
        private const float Speed = 12;
        private Vector3 _loadedAt = new(float.MaxValue);

        public MapFeatureService? Service { get; set; }
        public Camera? Camera { get; set; }

        protected override void OnFrame()
        {
            Vector3 step = new(0, 0, Speed * World.Clock.Delta);
            Transform.Position += step;
            Camera!.Transform.Position += step;
            Get<Animator>()!.SetFloat("MoveSpeed", 0.4f);
            if (Vector3.Distance(Transform.Position, _loadedAt) < 50)
                return;
            _loadedAt = Transform.Position;
            var region = new FeatureRegion { LoadingPoint = Transform.Position };
            region.AddCircle(Transform.Position, 250);
            region.AddViewport(Camera, 620);
            Service!.Load(region);
        }
    }
}
