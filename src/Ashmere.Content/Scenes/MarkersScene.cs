namespace Ashmere.Content;

using Ashmere.Map;
using Korvane.Sdk.Core;
using static Ashmere.Content.Kit;
using Sign = Ashmere.Map.MapMissionMarkerHUD.MissionSign;

/// <summary>Missions on the map in every state, near and far. Words: `night` or `dusk`.</summary>
public sealed class MarkersScene : DeveloperScene
{
    private const float Column = 31, Row = 84;
    private const int Columns = 5;
    private const float HouseScale = 0.8f, ThingScale = 1.5f, SignHeight = 14;
    private const string Safehouse = "SafehouseHeroToken";

    private readonly List<(Vector3 Foot, SceneObject Sign)> _signs = [];
    private MapAssetHolder _assets = null!;
    private SceneObject _canvas = null!;

    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        _assets = MapAssetHolder.Instance;
        var time = Words.Contains("night") ? Daylight.Night : Words.Contains("dusk") ? Daylight.Dusk : Daylight.Day;
        world.Use<WorldLight>().Turn(time.Light, 0);
        world.ActiveScene.Add(Ground(time));
        var camera = Stage.Camera(world, new Vector3(0, 3010, -4015), new Vector3(0, 0, 14), 3.6f);
        (camera.Near, camera.Far, camera.Fog) = (3500, 6500, false);
        _canvas = world.ActiveScene.Add(new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Camera, Camera = camera } });

        RotlingType[] crowd = [RotlingType.Regular, RotlingType.Armored, RotlingType.Slim];
        MissionColors(out var hard);
        Title(0, "Near and far");
        Mission(0, 0, "Near", new Sign(Icons.Encounter, hard[3], "08"), crowd[..2]);
        Mission(0, 1, "Far", null, crowd[1..]);
        Pillar(0, 1, ItemRarity.Common);
        Mission(0, 2, "By bike", new Sign(Icons.Encounter, hard[3], "08", Badge: _assets.BikeSign), crowd[..1]);
        Mission(0, 3, "Locked", new Sign(Icons.Encounter, _assets.InactivityColor, "14", IsLocked: true), crowd[..2]);
        Done(0, 4, "Done", "12 min");
        Title(1, "How hard");
        string[] names = ["A stroll", "Easy", "A match", "Hard", "Brave"];
        for (var i = 0; i < Columns; i++)
            Mission(1, i, names[i], new Sign(Icons.Encounter, hard[i == 0 ? 0 : i + 1 + i / 4], $"{2 + i * 3:00}", IsVeryHard: i == 4), crowd[..Math.Min(i / 2 + 1, 3)]);
        Title(2, "What it pays");
        Mission(2, 0, "Cards", new Sign(Icons.Encounter, hard[3], "08", Badge: _assets.EncounterGachaReward), crowd[..2]);
        Mission(2, 1, "Coins", new Sign(Icons.Encounter, hard[3], "08", Badge: _assets.EncounterSoftCurrencyReward), crowd[1..]);
        Mission(2, 2, "A survivor", new Sign(_assets.EncounterRescueReward, hard[3], "08"));
        Put(2, 2, _assets.EncounterWithRescuees, scale: 0.9f);
        Mission(2, 3, "A plan", new Sign(Icons.Encounter, hard[3], "08", Badge: _assets.EncounterSafehouseReward));
        Put(2, 3, _assets.Reward_EncounterSafehouse);
        Mission(2, 4, "Too quiet", new Sign(Icons.Hush, hard[3], "08", Rim: Colors.Token), RotlingType.Hushling, RotlingType.Hushling);
        Title(3, "Chests");
        var stash = (MapMarkerStash)Template(MapMarkerType.Stash);
        Mission(3, 0, "Wooden", new Sign(Icons.Stash, Colors.Bone));
        Put(3, 0, stash.BronzeStashTemplate, 160);
        Mission(3, 1, "Far", null);
        Put(3, 1, stash.SilverStashTemplate, 160);
        Pillar(3, 1, ItemRarity.Common);
        Mission(3, 2, "Chest", new Sign(Icons.Stash, Colors.Bone));
        Put(3, 2, stash.SilverStashTemplate, 160);
        Mission(3, 3, "Golden", new Sign(Icons.Stash, Colors.Lantern));
        Put(3, 3, stash.GoldenStashTemplate, 160);
        Done(3, 4, "Empty", "8 min");
        Put(3, 4, stash.StashLooted, 160);
        Title(4, "Larger and rarer");
        var nests = (MapMarkerInfestedSite)Template(MapMarkerType.InfestedSite);
        Mission(4, 0, "Infested", new Sign(Icons.Infested, hard[4], "08"));
        Put(4, 0, nests.Nests[0]);
        Mission(4, 1, "Rare", new Sign(Icons.Infested, hard[4], "09", 1));
        Put(4, 1, nests.Nests[1]);
        Mission(4, 2, "Raiders", new Sign(Icons.Raider, hard[3], "07"));
        Figure(4, 2, _assets.GetRaider(0), -5);
        Figure(4, 2, _assets.GetRaider(1), 5);
        Mission(4, 3, "Epic camp", new Sign(Icons.Raider, hard[5], "10", 2));
        Put(4, 3, ((MapMarkerRaiderBase)Template(MapMarkerType.RaiderBase)).Post);
        Figure(4, 3, _assets.GetRaider(3), 0);
        Mission(4, 4, "Story", new Sign(Icons.Story, hard[4], "3-2", Rim: Colors.Bone));
        Put(4, 4, ((MapMarkerStoryline)Template(MapMarkerType.Storyline)).Lamp);
        Title(5, "Left by players");
        Built(5, 0, "Safehouse", MapMarkerType.Safehouse, House(1), "1");
        Built(5, 1, "Grown", MapMarkerType.Safehouse, House(2), "8");
        Built(5, 2, "In danger", MapMarkerType.Safehouse, House(4), "17", isInDanger: true);
        Built(5, 3, "Bait", MapMarkerType.Bait, _assets.GetBuildable("BaitEasy").Template, "12/20", "08");
        Built(5, 4, "Flare", MapMarkerType.RallyFlag, _assets.GetBuildable("RallyFlag").Template, "");
        world.ActiveScene.Add("Hanger").Add(new Hanger { Signs = _signs, Camera = camera, Canvas = _canvas.Get<Canvas>()! });
    }

    private static void MissionColors(out Color[] colors) => colors = [.. Enumerable.Range(-3, 7).Select(Colors.Difficulty)];

    private static SceneObject Ground(Daylight time)
    {
        var ground = new Scenery("Sheet");
        for (var x = -9; x < 9; x++)
        {
            for (var z = -9; z < 14; z++)
                ground.AddRectangle(0, time.Ground, x * 40, z * 40, x * 40 + 40, z * 40 + 40);
            for (var row = 0; row < 6; row++)
                ground.AddRectangle(1, time.Road, x * 40, Street(row) - 4, x * 40 + 40, Street(row) + 4);
        }

        return ground.ToObject();
    }

    /// <summary>Runs behind the row.</summary>
    private static float Street(int row) => Spot(row, 0).Z + 62;

    /// <summary>As streets bear their names.</summary>
    private void Title(int row, string words)
    {
        _canvas.AddChild(Text(words.ToUpperInvariant(), Lettering.Label with { Size = 26 }, Colors.Ash, At.Left).Size(400, 40).Out(out var title));
        title.Rect().Pivot = At.Left;
        _signs.Add((Spot(row, 0) with { X = Spot(row, 0).X - 14, Z = Street(row) }, title));
    }

    private static Vector3 Spot(int row, int column) => new((column - (Columns - 1) / 2f) * Column, 0, (2.5f - row) * Row);

    private MapMarker Template(MapMarkerType type) => _assets.GetMapMarker(type, MapMarkerModifier.None).MapMarkerTemplate.Get<MapMarker>()!;

    private void Mission(int row, int column, string name, Sign? sign, params RotlingType[] rotlings)
    {
        for (var i = 0; i < rotlings.Length; i++)
            Figure(row, column, _assets.GetMapRotlingVisual(rotlings[i]), (i - (rotlings.Length - 1) / 2f) * 9);
        _canvas.AddChild(Text(name, Lettering.Label, Words.Contains("night") ? Colors.Bone : Colors.Ink, At.Middle).Size(200, 40).Out(out var caption));
        _signs.Add((Spot(row, column) - new Vector3(0, 0, 14), caption));
        if (sign != null)
            Hang(row, column).Show(sign);
    }

    private void Done(int row, int column, string name, string time)
    {
        Mission(row, column, name, null);
        Hang(row, column, 5).ShowRest(time, comesBack: true);
    }

    private MapMissionMarkerHUD Hang(int row, int column, float height = SignHeight)
    {
        var sign = World.Current.Copy(_assets.GetMapMarker(MapMarkerType.Encounter, MapMarkerModifier.None).HUDTemplate, _canvas.Transform);
        _signs.Add((Spot(row, column) + new Vector3(0, height, 0), sign));
        var hud = sign.Get<MapMissionMarkerHUD>()!;
        hud.Enabled = false;
        hud.Distance.Owner.Active = hud.Rest.Active = false;
        return hud;
    }

    private SceneObject House(int look) => _assets.Buildables.First(asset => asset.Id == Safehouse && asset.Level == look).Template;

    private void Built(int row, int column, string name, MapMarkerType type, SceneObject what, string label, string level = "", bool isInDanger = false)
    {
        Mission(row, column, name, null);
        Stage.Place(World.Current, what, Spot(row, column), scale: type == MapMarkerType.Safehouse ? HouseScale : 1);
        var sign = World.Current.Copy(_assets.GetMapMarker(type, MapMarkerModifier.None).HUDTemplate, _canvas.Transform);
        _signs.Add((Spot(row, column) + new Vector3(0, SignHeight, 0), sign));
        var hud = sign.Get<MapStructureMarkerHUD>()!;
        hud.Enabled = hud.Distance.Owner.Active = false;
        hud.Show(label, level, isInDanger);
    }

    private void Put(int row, int column, SceneObject what, float yaw = 0, float scale = ThingScale)
    {
        var thing = Stage.Place(World.Current, what, Spot(row, column), yaw, scale);
        // There is no calendar here that could bring a holiday.
        thing.Get<HolidayStashController>()?.Destroy();
    }

    private void Figure(int row, int column, SceneObject who, float aside) =>
        Stage.Place(World.Current, who, Spot(row, column) + new Vector3(aside, 0, -4), 180, MapPlace.FigureScale * ThingScale);

    private void Pillar(int row, int column, ItemRarity rarity)
    {
        var pillar = Stage.Place(World.Current, Template(MapMarkerType.Encounter).PillarRoot!, Spot(row, column) + new Vector3(0, 0, 6));
        pillar.GetBelow<PictureView>()!.Picture = _assets.GetMissionPillar(rarity);
        pillar.Transform.LocalScale = new Vector3(1, 60, 1);
    }

    private sealed class Hanger : SceneComponent
    {
        public required List<(Vector3 Foot, SceneObject Sign)> Signs { get; init; }
        public required Camera Camera { get; init; }
        public required Canvas Canvas { get; init; }

        protected override void OnLateFrame()
        {
            foreach ((var foot, var sign) in Signs)
            {
                var pixel = Camera.WorldToScreen(foot);
                sign.Rect().AnchoredPosition = Canvas.ScreenToCanvas(new Vector2(pixel.X, pixel.Y));
            }
        }
    }
}
