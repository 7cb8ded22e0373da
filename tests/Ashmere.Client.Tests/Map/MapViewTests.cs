namespace Ashmere.Client.Tests.Map;

using System.Diagnostics;
using System.Numerics;
using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Map.Data;
using Ashmere.Map.Decorators;
using Ashmere.Map.Features;
using Ashmere.Model;
using Korvane.Sdk.Core;

public sealed class MapViewTests : IDisposable
{
    private static readonly GeoCoordinates s_home = new(11.5, 48.2);
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly World _world = new();
    private readonly List<string> _problems = [];
    private readonly Village _village = new();
    private readonly SceneObject _avatar, _marker;
    private readonly MapMarkerManager _markers;
    private readonly Camera _camera;
    private readonly MapView _view;

    public MapViewTests()
    {
        _world.Use<Folders>().Persistent = _world.Use<Folders>().Temporary = _folder;
        _world.Log.Written += (text, trace, kind) =>
        {
            if (kind >= LogKind.Warning)
                _problems.Add(text + trace);
        };
        Tunables.Set(
            ("Map.FullLoadExtentMeters", 600), ("Map.SecondViewportLoadRangeMeters", 600), ("Map.Decorators.ExtrudedStructure.Enabled", true),
            ("Map.Decorators.RoadLabel.Enabled", true), ("Map.Decorators.Forest.Enabled", true), ("Map.Squashing.FarDistance", 300f),
            ("Map.Squashing.NearDistance", 100f), ("Map.Squashing.SquashedHeight", 0.5f));
        GameFeatureManager.Instance.Init(new PlayerModel());
        var template = new SceneObject("MapView");
        template.Add<MapFeatureService>();
        template.Add(new MapView
        {
            MapStyle =
            {
                RegionStyleDefinitions = { [RegionUsage.Unspecified] = new RegionStyle() },
                SegmentStyleDefinitions = { [SegmentUsage.Unspecified] = new SegmentStyle { Width = 6 } },
                ExtrudedStructureStyleDefinitions = { [StructureUsage.Unspecified] = new ExtrudedStructureStyle() },
                ModeledStructureStyleDefinitions = { [StructureUsage.Unspecified] = new ModeledStructureStyle() },
            },
        });
        template.Add<RoadLabelDecorator>();
        template.Add<ForestDecorator>();
        template.Add<ExtrudedStructureDecorator>();
        var oak = new SceneObject("Oak");
        oak.Add<MeshView>();
        _ = new MapAssetHolder { MapView = template, Trees = [oak] };

        _avatar = _world.ActiveScene.Add("Avatar");
        var eye = _avatar.AddChild(new SceneObject("Camera"));
        eye.Transform.LocalPosition = new(0, 60, -90);
        eye.Transform.LookAt(new(0, 0, 50));
        _camera = eye.Add<Camera>();
        _markers = _world.ActiveScene.Add("Markers").Add<MapMarkerManager>();
        _markers.MapMarkers.Add("M", (_marker = _world.ActiveScene.Add("Marker")).Add<MapMarkerStoryline>());
        _view = MapView.EnsureInstance();
        var sources = _view.Get<MapFeatureService>()!.Sources;
        sources.Clear();
        sources.Add(_village);
        _view.StartUp(_avatar.Transform, _markers, _camera);
    }

    private IEnumerable<SceneObject> Houses => _view.Owner.GetAllBelow<Squasher>().Select(s => s.Owner);

    public void Dispose()
    {
        Assert.Empty(_problems);
        Leftovers.Clear(_folder);
    }

    [Fact]
    public void Houses_stand_around_the_player_and_make_way_for_him()
    {
        Run(5);
        Assert.Empty(Houses); // nobody knows where the player is
        Assert.False(_view.ShowsSurroundings);
        Stand(s_home);
        Assert.True(_view.ShowsSurroundings);
        Assert.NotEmpty(Houses);
        Assert.Same(_view, MapView.EnsureInstance());

        SceneObject near = Houses.MinBy(h => h.Transform.Position.Length())!, far = Houses.MaxBy(h => h.Transform.Position.Length())!;
        Assert.Equal(0.1f / 5, near.Transform.LocalScale.Y, 0.01f); // 10 m high, and the player stands in it
        Assert.Equal(1, far.Transform.LocalScale.Y);
        Assert.Equal("Mill Lane", _view.GetClosestRoadNameTo(default, 200));
        Assert.Null(_view.GetClosestRoadNameTo(default, 1));
        Assert.Null(_view.GetClosestRoadNameTo(new(0, 0, -60), 40)); // the alley there is too short for a name
    }

    [Fact]
    public void Where_one_source_ends_the_next_begins()
    {
        _view.Get<MapFeatureService>()!.Sources.Insert(0, new Lake());
        Stand(s_home);
        Assert.NotEmpty(Houses);
        Assert.All(Houses, h => Assert.True(h.Transform.Position.X > 8));
    }

    [Fact]
    public void Where_nothing_is_mapped_trees_grow()
    {
        var map = _view.Get<MapFeatureService>()!;
        map.Details = new DetailStyle { Trees = new Material("Trees") };
        map.Sources.Clear();
        Stand(s_home);
        Assert.Contains(_view.Owner.GetAllBelow<MeshView>(), v => v.Material == map.Details.Trees);
    }

    [Fact]
    public void Parks_have_trees_not_too_near_to_each_other_and_beaches_have_none()
    {
        Stand(s_home);
        Vector3[] trees = [.. _view.Owner.GetAllBelow<MeshView>().Where(v => v.Owner.Name.StartsWith("Oak")).Select(v => v.Transform.Position)];
        Assert.InRange(trees.Length, 2, 12);
        Assert.All(trees, t => Assert.InRange(t.X, 100, 200));
        Assert.All(trees, t => Assert.All(trees.Where(o => o != t), o => Assert.True(Vector3.Distance(t, o) >= 30)));
        Assert.All(trees, t => Assert.All(Houses, h => Assert.True(Vector3.Distance(t, h.Transform.Position) > 14)));
    }

    [Fact]
    public void What_falls_behind_is_let_go_of_and_comes_back_whole()
    {
        Stand(s_home);
        List<Vector3> houses = [.. NearHouses()];
        var objects = 0;
        for (var visit = 0; visit < 4; visit++)
        {
            Stand(new(s_home.Longitude, s_home.Latitude + 0.009));
            var here = MapTile.FromCoordinates(MapView.MapZoomLevel, s_home.Longitude, s_home.Latitude + 0.009);
            Assert.All(Houses, h => Assert.InRange(MapView.FromPositionToTileCoord(h.Transform.Position, MapView.MapZoomLevel).Y - here.Y, -4, 4));
            Stand(s_home);
            Assert.Equal(houses, NearHouses());
            if (visit == 1)
                objects = _view.Owner.GetAllBelow<MeshView>(includeInactive: true).Count();
        }

        Assert.InRange(_view.Owner.GetAllBelow<MeshView>(includeInactive: true).Count(), 1, objects * 1.1);

        IEnumerable<Vector3> NearHouses() => Houses.Select(h => h.Transform.Position).Where(p => p.Length() < 300).OrderBy(p => p.X).ThenBy(p => p.Z);
    }

    [Fact]
    public void A_map_that_was_covered_while_it_changed_is_whole_afterwards()
    {
        Stand(s_home);
        var houses = Houses.Count();
        GeoCoordinates away = new(s_home.Longitude, s_home.Latitude + 0.03);
        foreach (var place in new[] { away, s_home })
        {
            _view.OnLocationChanged(LocationServiceStatus.LocationAvailable, place, null);
            for (var i = 0; i < 12; i++)
            {
                Run(4);
                Thread.Sleep(2);
                _view.ShutDown();
                Run(1);
                MapView.EnsureInstance().StartUp(_avatar.Transform, _markers, _camera);
            }
        }

        Stand(s_home);
        Assert.Equal(houses, Houses.Count());
        Assert.Equal(houses, Houses.DistinctBy(h => h.Transform.Position).Count());
    }

    [Fact]
    public void Another_map_chosen_while_this_one_rests_takes_its_place()
    {
        Stand(s_home);
        var houses = Houses.Count();
        _view.ShutDown();
        var town = Path.Combine(_folder, "town.osm");
        File.WriteAllText(
            town,
            """<osm><node id="1" lat="50.001" lon="10.001"/><node id="2" lat="50.002" lon="10.002"/>"""
            + """<way id="3"><nd ref="1"/><nd ref="2"/><tag k="highway" v="residential"/></way></osm>""");
        _world.Use<MapExtract>().File = town;
        MapView.EnsureInstance().StartUp(_avatar.Transform, _markers, _camera);
        Stand(s_home);
        Assert.Equal(houses, Houses.Count());
    }

    [Fact]
    public void The_world_s_origin_follows_a_far_walk_and_takes_everything_along()
    {
        Stand(s_home);
        var moves = 0;
        _view.OnSnapLocationChanged += () => moves++;
        var listed = _world.ActiveScene.Add("Rescuee");
        GeoCoordinates near = new(s_home.Longitude + 0.005, s_home.Latitude + 0.005), far = new(s_home.Longitude + 0.008, s_home.Latitude + 0.008);
        _view.OnLocationChanged(LocationServiceStatus.LocationAvailable, near, () => [listed]);
        Assert.Equal((0, Vector3.Zero), (moves, _marker.Transform.Position));

        var way = _view.CoordinatesToWorldSpace(far);
        _view.OnLocationChanged(LocationServiceStatus.LocationAvailable, far, () => [listed, _marker]);
        Assert.Equal(1, moves);
        Assert.Equal(0, Vector3.Distance(-way, _marker.Transform.Position), 0.1f);
        Assert.Equal(0, Vector3.Distance(-way, listed.Transform.Position), 0.1f);
        Assert.Equal(0, _view.CoordinatesToWorldSpace(far).Length(), 0.01f);
        Assert.Equal(far.Latitude, _view.WorldSpaceToCoordinates(default).Latitude, 0.0000001);
    }

    [Fact]
    public void What_came_while_it_was_too_far_away_shows_as_the_player_comes_nearer()
    {
        for (var tiles = 0; tiles < 4; tiles++)
        {
            GeoCoordinates place = new(s_home.Longitude, s_home.Latitude + tiles * 0.00183);
            Stand(place);
            var here = MapTile.FromCoordinates(MapView.MapZoomLevel, place);
            Assert.DoesNotContain(_view.Transform.Children.SelectMany(tile => tile.Children), feature =>
                !feature.Owner.Active && Math.Abs(MapView.FromPositionToTileCoord(feature.Position, MapView.MapZoomLevel).Y - here.Y) <= 4);
        }
    }

    [Fact]
    public void It_begins_where_the_player_is_and_ends_with_the_map_s_scene()
    {
        GeoCoordinates north = new(25, 70), east = new(25.012, 70);
        Stand(north);
        _view.OnLocationChanged(default, east, null);
        Assert.Equal(-456, _avatar.Transform.Position.X, 1f); // goes along with the world and walks on from there

        _view.OnLocationChanged(default, _view.WorldSpaceToCoordinates(new(300, 0, 0)), null);
        _avatar.Destroy();
        _world.Frame(0.04f);
        Assert.False(_view.Owner.Active);
        var next = _world.ActiveScene.Add("Avatar");
        MapView.EnsureInstance().StartUp(next.Transform, _markers, _camera);
        Assert.Equal(300, next.Transform.Position.X, 0.1f);
    }

    [Fact]
    public void Who_comes_from_far_away_does_not_wait_for_all_that_lies_between()
    {
        Stand(s_home);
        var region = new FeatureRegion();
        region.AddViewport(_camera, 0);
        region.AddCircle(default, 100);
        region.AddCircle(_view.CoordinatesToWorldSpace(new(-168, -48)), 100);
        var clock = Stopwatch.StartNew();
        _view.Get<MapFeatureService>()!.Load(region);
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 5);
    }

    [Fact]
    public void The_avatar_walks_after_the_player_and_jumps_only_far()
    {
        Stand(s_home);
        _view.OnLocationChanged(default, _view.WorldSpaceToCoordinates(new(0, 0, 100)), null);
        _world.Frame(0.1f);
        Assert.Equal(50, _avatar.Transform.Position.Z, 0.1f);
        _view.OnLocationChanged(default, _view.WorldSpaceToCoordinates(new(0, 0, 800)), null);
        _world.Frame(0.1f);
        Assert.Equal(800, _avatar.Transform.Position.Z, 0.1f);
    }

    private void Stand(GeoCoordinates place)
    {
        _view.OnLocationChanged(LocationServiceStatus.LocationAvailable, place, null);
        Run(5);
        for (var i = 0; i < 500 && _view.Get<MapFeatureService>()!.Busy; i++)
        {
            Thread.Sleep(1);
            Run(1);
        }

        Run(80);
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            _world.Frame(0.04f);
    }

    /// <summary>Knows that there is nothing west of home.</summary>
    private sealed class Lake : IFeatureSource
    {
        public bool Covers(MapTile tile) => false;
        public bool Knows(double x, double y) => x <= Mercator.FromCoordinates(s_home).X;
        public IReadOnlyList<FeatureRecord> Load(MapTile tile) => [];
    }

    /// <summary>A house every 50 m, and a street.</summary>
    private sealed class Village : IFeatureSource
    {
        public bool Covers(MapTile tile) => true;

        public IReadOnlyList<FeatureRecord> Load(MapTile tile)
        {
            (var x, var y) = Mercator.Corner(tile);
            (var homeX, var homeY) = Mercator.FromCoordinates(s_home);
            var records = new List<FeatureRecord>();
            double size = Mercator.TileSize(tile.Zoom), step = 50 * Mercator.UnitsPerMetre(s_home.Latitude);
            for (var east = homeX + Math.Ceiling((x - homeX) / step) * step; east < x + size; east += step)
            {
                for (var north = homeY + Math.Ceiling((y - homeY) / step) * step; north < y + size; north += step)
                {
                    var middle = new Vector2((float)(east - x), (float)(north - y));
                    records.Add(new FeatureRecord
                    {
                        PlaceId = $"{east:0}/{north:0}",
                        Kind = FeatureKind.ExtrudedStructure,
                        Height = 10,
                        Points = [middle + new Vector2(-9, -8), middle + new Vector2(9, -8), middle + new Vector2(9, 8), middle + new Vector2(-9, 8)],
                    });
                }
            }

            if (homeX >= x && homeX < x + size && homeY >= y && homeY < y + size)
            {
                var home = new Vector2((float)(homeX - x), (float)(homeY - y));
                var metre = (float)Mercator.UnitsPerMetre(s_home.Latitude);
                records.Add(Region(RegionUsage.Park, 100));
                records.Add(Region(RegionUsage.Beach, -200));
                records.Add(new FeatureRecord
                {
                    PlaceId = "alley", Kind = FeatureKind.Segment, Name = "Cat Alley",
                    Points = [home + new Vector2(-15, -60) * metre, home + new Vector2(16, -60) * metre]
                });
                records.Add(new FeatureRecord
                {
                    PlaceId = "street", Kind = FeatureKind.Segment, Name = "Mill Lane", Points = [home + new Vector2(-60, 30), home + new Vector2(60, 30)]
                });
            }

            return records;

            FeatureRecord Region(RegionUsage usage, float left)
            {
                var home = new Vector2((float)(homeX - x), (float)(homeY - y));
                var metre = (float)Mercator.UnitsPerMetre(s_home.Latitude);
                return new FeatureRecord
                {
                    PlaceId = usage.ToString(), Kind = FeatureKind.Region, Usage = (byte)usage,
                    Points = [.. new Vector2[] { new(left, 0), new(left + 100, 0), new(left + 100, 100), new(left, 100) }.Select(p => home + p * metre)],
                };
            }
        }
    }
}
