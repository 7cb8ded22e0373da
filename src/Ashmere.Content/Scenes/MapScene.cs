namespace Ashmere.Content;

using System.Globalization;
using Ashmere.Audio;
using Ashmere.Map;
using Ashmere.Model;
using Korvane.Sdk.Core;

/// <summary>
/// The game's own map around a place, without a session. Words: a time of day, latitude and longitude, a speed in
/// metres a second to walk in a circle of 2 km, and `far`: `--map monaco.osm.gz --scene "Map Night 43.734 7.42 5 far"`.
/// </summary>
public sealed class MapScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        Ged.Instance = Game.ReadGameData(content => File.ReadAllBytes(Path.Combine(world.Use<Folders>().Packaged, content)));
        GameFeatureManager.Instance.Init(new PlayerModel());
        float[] numbers = [.. Words.Select(Number).Where(n => n != null).Select(n => n!.Value)];

        var root = world.ActiveScene.Add(MapPlace.Build(new UXConfig()));
        MapCamera.Zoom = Words.Contains("far") ? 0 : 1;
        var place = root.Get<MapViewRoot>()!;
        world.Copy(MapAssetHolder.Instance.GetAvatar(""), place.AvatarContainer.Transform).Add<MapAvatarView>();
        root.Get<MapTimeOfDayView>()!.ForceTimeOfDay(Words.FirstOrDefault()?.ToUpperInvariant() switch
        {
            "DUSK" => MapTimeOfDayView.DuskOrDawnString,
            "NIGHT" => MapTimeOfDayView.NightString,
            "HOLIDAY" => MapTimeOfDayView.HolidayString,
            _ => MapTimeOfDayView.DayString,
        });
        MusicHelpers.StartTrack(MusicType.Map);
        var view = MapView.EnsureInstance();
        var camera = root.GetBelow<MapCamera>()!;
        view.StartUp(place.Center.Transform, world.ActiveScene.Add("Markers").Add<MapMarkerManager>(), camera.GetCamera());
        if (numbers.Length >= 2)
            world.Use<DesktopPlace>().Place = new GeoCoordinates(numbers[1], numbers[0]);
        place.Owner.Add(new Walk
        {
            View = view,
            Camera = camera,
            Speed = numbers.Length is 1 or 3 ? numbers[^1] : 0,
        });
    }

    private static float? Number(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>Tells the map where the player is.</summary>
    private sealed class Walk : SceneComponent
    {
        public required MapView View { get; init; }
        public float Speed { get; init; }
        public required MapCamera Camera { get; init; }

        private float _way;

        protected override void OnFrame()
        {
            var desk = World.Use<DesktopPlace>();
            View.OnLocationChanged(LocationServiceStatus.LocationAvailable, desk.Place, null);
            Camera.TurnWheel(World.Use<InputService>().Wheel);
            if (Speed == 0)
                return;
            var step = Speed * World.Clock.Delta;
            _way += step;
            var turn = _way / 2000 * MathF.Tau;
            Camera.SetTargetHeading(turn / MathF.Tau * 360, animate: false);
            desk.Place = View.WorldSpaceToCoordinates(View.CoordinatesToWorldSpace(desk.Place) + new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * step);
        }
    }
}
