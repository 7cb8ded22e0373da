namespace Ashmere.Content;

using System.Globalization;
using Ashmere.Map.Data;
using Ashmere.Map.Features;
using Ashmere.Model;
using Ashmere.Model.Map;
using Ashmere.Model.Map.Dynamic;
using Korvane.Sdk.Core;
using Korvane.Sdk.Spatial;
using static Ashmere.Content.Kit;

/// <summary>
/// The nine regions around a place from above, and their day in a minute. Words: latitude and longitude, and perhaps the
/// hour at which to begin: `--map monaco.osm.gz --scene "Regions 43.734 7.42 18"`.
/// </summary>
public sealed class RegionsScene : DeveloperScene
{
    /// <summary>From the left to the right edge of the screen, in metres.</summary>
    private const float Across = 1900;

    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        var ged = Ged.Instance = Game.ReadGameData(content => File.ReadAllBytes(Path.Combine(world.Use<Folders>().Packaged, content)));
        var numbers = Array.ConvertAll(Words, word => double.Parse(word, CultureInfo.InvariantCulture));
        var middle = S2CellId.FromDegrees(numbers.Length > 1 ? numbers[0] : 48.2, numbers.Length > 1 ? numbers[1] : 11.5, RegionSurvey.RegionLevel);

        IFeatureSource[] sources = [world.Use<MapExtract>(), new GrownTown()];
        var survey = new RegionSurvey(sources, ged.Where<MissionPlacement>(null));
        Region[] regions = [.. middle.GetAllNeighbors().Append(middle).SelectMany(survey.FindRegions)];
        var center = Region.GetGeoCoordinates(middle);

        world.Use<WorldLight>().Turn(Daylight.Day.Light, 0);
        world.ActiveScene.Add(Plan(center, regions, sources));
        var camera = Stage.Camera(world, new Vector3(0, 500, 0), new Vector3(0, 0, 0.01f), 60);
        (camera.Orthographic, camera.OrthographicSize, camera.Fog) = (true, Across * 1920 / 1080 / 2, false);
        (camera.Background, camera.BackgroundColor) = (CameraBackground.Color, Colors.Sand);

        var markers = new UiNode("Markers").Fill();
        var clock = Text("", Lettering.Display, Colors.Ink, At.Middle).Top(120, 60);
        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), markers, clock });
        world.ActiveScene.Add("Day").Add(new Day
        {
            Center = center,
            Regions = regions,
            Markers = markers,
            Clock = clock.Get<UiText>()!,
            Start = numbers.Length is 1 or 3 ? (float)numbers[^1] : 0,
        });
    }

    private static SceneObject Plan(GeoCoordinates center, Region[] regions, IFeatureSource[] sources)
    {
        var plan = new MeshBuilder { Grain = 0, Glow = 1 };
        var ground = new SurveyedGround(S2CellId.FromDegrees(center.Latitude, center.Longitude, RegionSurvey.RegionLevel), sources, Across * 0.8f);
        foreach (var street in ground.Streets)
            Line(Colors.Line, street.Usage == (byte)SegmentUsage.Footpath ? 3 : 9, 1, street.Points);
        foreach (var region in regions)
        {
            var corners = Array.ConvertAll(region.ContourPoints, p => Place(center, new GeoCoordinates(p.x, p.y)));
            Line(Colors.Ember, 5, 2, [.. corners, corners[0]]);
        }

        return plan.ToObject("Plan");

        void Line(Color ink, float width, float height, Vector2[] points)
        {
            for (var i = 1; i < points.Length; i++)
            {
                Vector2 along = Vector2.Normalize(points[i] - points[i - 1]) * width / 2, aside = new(along.Y, -along.X);
                plan.Ground(ink, height, points[i - 1] - along + aside, points[i] + along + aside, points[i] + along - aside, points[i - 1] - along - aside);
            }
        }
    }

    /// <summary>In metres east and north of the middle.</summary>
    private static Vector2 Place(GeoCoordinates center, GeoCoordinates place)
    {
        ((var fromX, var fromY), (var x, var y)) = (Mercator.FromCoordinates(center), Mercator.FromCoordinates(place));
        var scale = 1 / Mercator.UnitsPerMetre(center.Latitude);
        return new Vector2((float)((x - fromX) * scale), (float)((y - fromY) * scale));
    }

    private sealed class Day : SceneComponent
    {
        private const long Minute = 60_000;
        private readonly PlayerModel _player = new();
        private readonly Dictionary<MissionPoint, (MissionType Type, SceneObject Marker)> _shown = [];
        private long _last = -1;

        public required GeoCoordinates Center { get; init; }
        public required Region[] Regions { get; init; }
        public required UiNode Markers { get; init; }
        public required UiText Clock { get; init; }
        public float Start { get; init; }

        protected override void OnFrame()
        {
            var minutes = (long)((Start * 60 + World.Clock.Time * 24) / 10) * 10;
            if (minutes == _last)
                return;
            _last = minutes;
            var now = 20_000 * TimeSpan.MillisecondsPerDay + minutes * Minute;
            Clock.Text = $"{minutes / 60 % 24:00}:{minutes % 60:00}";
            HashSet<MissionPoint> points = [];
            foreach (var region in Regions)
            {
                points.UnionWith(region.MissionPoints);
                points.UnionWith(RegionScheduler.RetrieveScheduledMissionPoints(Ged.Instance, _player, region, now));
            }

            foreach ((var point, (var type, var marker)) in _shown.ToList())
            {
                if (points.Contains(point) && point.Type == type)
                    continue;
                marker.Destroy();
                _shown.Remove(point);
            }

            foreach (var point in points.Where(p => !_shown.ContainsKey(p)))
            {
                var place = Place(Center, point.Position) * (1080 / Across);
                SceneObject marker = Sign(point).Anchor(At.Middle, place.X, place.Y);
                Markers.Add(marker);
                _shown.Add(point, (point.Type, marker));
            }
        }

        /// <summary>What comes and goes is larger than what stays.</summary>
        private static UiNode Sign(MissionPoint point)
        {
            (var icon, var color) = point.Type switch
            {
                MissionType.Stash => (Icons.Stash, Colors.Bone),
                MissionType.InfestedSite => (Icons.Infested, Colors.Ember),
                MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase => (Icons.Raider, Colors.Token),
                MissionType.Storyline => (Icons.Story, Colors.White),
                _ => (Icons.Encounter, Colors.Moss),
            };
            float size = point.Dynamic ? 40 : 26;
            return new UiNode(point.Id)
            {
                new UiShape { Color = color, Corners = size / 2, Border = 3, BorderColor = Colors.Ink },
                Icon(icon, size * 0.6f, Colors.Ink).Anchor(At.Middle),
            }.Size(size, size);
        }
    }
}
