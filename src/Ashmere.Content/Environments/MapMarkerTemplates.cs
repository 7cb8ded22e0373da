namespace Ashmere.Content.Environments;

using Ashmere.Content.Effects;
using Ashmere.Content.Figures;
using Ashmere.Content.Screens;
using Ashmere.Content.Weapons;
using Ashmere.Map;
using Korvane.Sdk.UX.Input;

/// <summary>What stands at the missions on the map, and the light above them.</summary>
public static class MapMarkerTemplates
{
    private const int PillarHeight = 64, PillarWidth = 16;

    private static readonly Color s_teal = Color.Hex("#3E7C86"), s_gold = Color.Hex("#E0A33E"), s_worn = Color.Hex("#6F8A86");

    public static void AddTo(MapAssetHolder assets)
    {
        var sign = MarkerSigns.Mission();
        var people = Marker(new MapMarkerHumanEnemies());
        assets.MapMarkers =
        [
            new() { Type = MapMarkerType.Encounter, MapMarkerTemplate = Marker(new MapMarkerEncounter()), HUDTemplate = sign, Icon = Icons.Encounter },
            new()
            {
                Type = MapMarkerType.Encounter, Modifiers = MapMarkerModifier.Hushling, MapMarkerTemplate = Marker(new MapMarkerEncounter()), HUDTemplate = sign,
                Icon = Icons.Hush, Rim = Colors.Token,
            },
            new()
            {
                Type = MapMarkerType.Stash, MapMarkerTemplate = Marker(new MapMarkerStash
                {
                    BronzeStashTemplate = Wrapped(Chest(Inks.Wood, Colors.Lantern), "WoodenChest", Inks.Wood),
                    SilverStashTemplate = Wrapped(Chest(s_teal, Colors.Lantern), "Chest", s_teal),
                    GoldenStashTemplate = Wrapped(Chest(s_gold), "GoldenChest", s_gold),
                    StashLooted = Chest(s_worn, open: 104).ToObject("LootedChest"),
                    DustPuffTemplate = MapEffects.Dust,
                }),
                HUDTemplate = sign, Icon = Icons.Stash, FaceColors = [Colors.Bone, Colors.Bone, Colors.Lantern],
            },
            new()
            {
                Type = MapMarkerType.InfestedSite, HUDTemplate = sign, Icon = Icons.Infested,
                MapMarkerTemplate = Marker(new MapMarkerInfestedSite { Nests = [Nest(0), Nest(1), Nest(2)] }),
            },
            new() { Type = MapMarkerType.HumanRaiders, MapMarkerTemplate = people, HUDTemplate = sign, Icon = Icons.Raider },
            new() { Type = MapMarkerType.HumanBoss, MapMarkerTemplate = people, HUDTemplate = sign, Icon = Icons.Raider },
            new()
            {
                Type = MapMarkerType.RaiderBase, HUDTemplate = sign, Icon = Icons.Raider,
                MapMarkerTemplate = Marker(new MapMarkerRaiderBase { Post = MapStructures.RaiderPost().ToObject("Post") }),
            },
            new()
            {
                Type = MapMarkerType.Storyline, HUDTemplate = sign, Icon = Icons.Story, Rim = Colors.Bone,
                MapMarkerTemplate = Marker(new MapMarkerStoryline
                {
                    Lamp = MapStructures.StoryLamp(isLit: false).ToObject("Lamp"),
                    Open = MapEffects.StoryOpen, Closed = MapEffects.StoryClosed,
                }),
            },
        ];
        BuildableTemplates.AddTo(assets);
        var radarItem = MapCompany.RadarItem();
        assets.MapMarkers.ForEach(marker => marker.RadarItem = radarItem);
        assets.GetMapRotlingVisual = Cast.MapRotling;
        assets.GetRaider = index => Cast.MapRaider(index % Strangers.Raiders.Count);
        assets.MapFigureScale = MapPlace.FigureScale;
        assets.MissionPillarGraphics = rarity => Pillar(rarity == ItemRarity.Common ? Color.Hex("#FFE2A0") : RarityColors.Of((int)rarity).Sun);
        assets.LitLamp = LitLamp();
        assets.StoryPillar = Pillar(Colors.Ember);
        assets.EncounterWithRescuees = Rescue();
        assets.Reward_EncounterSafehouse = new MeshBuilder()
            .Add(new HouseLook(Color.Hex("#9DB0A2"), Color.Hex("#7A5A4E")) { Width = 7, Depth = 7, Height = 4, RoofHeight = 3, Seed = 7 }.Build(), yaw: 200).ToObject("Plan");
        (assets.EncounterRescueReward, assets.EncounterSafehouseReward) = (Icons.Survivor, Icons.Safehouse);
        (assets.EncounterSoftCurrencyReward, assets.EncounterGachaReward, assets.BikeSign) = (Icons.Coin, Icons.Cards, Icons.Bike);
    }

    internal static SceneObject Marker(MapMarker marker, Color? pillarInk = null)
    {
        var pillar = new PictureView { Size = new Vector2(7, 1), Picture = pillarInk == null ? null : Pillar(pillarInk.Value) };
        marker.Visualization = SceneDesign.Node("Visualization", marker.Button = new Button3D());
        marker.PillarRoot = SceneDesign.Node("Pillar", SceneDesign.Node("Light", pillar));
        pillar.Owner.Transform.LocalPosition = new Vector3(0, 0.5f, 0);
        return SceneDesign.Node(marker.GetType().Name, marker, marker.Visualization, marker.PillarRoot);
    }

    private static SceneObject LitLamp()
    {
        SceneObject dark = MapStructures.StoryLamp(isLit: false).ToObject("Dark"), shine = MapPlace.Lantern(), sparks = MapEffects.LampLit.Copy();
        sparks.Transform.LocalPosition = new Vector3(0, MapStructures.StoryLampHeight, 0);
        var burning = SceneDesign.Node("Burning", MapStructures.StoryLamp(isLit: true).ToObject("Lamp"), shine);
        (dark.Active, sparks.Active) = (false, false);
        return SceneDesign.Node("LitLamp", new LitLamp { Dark = dark, Burning = burning, Shine = shine, Sparks = sparks }, dark, burning, sparks);
    }

    private static SceneObject Nest(int rarity)
    {
        var nest = MapStructures.InfestedHouse();
        for (var i = 0; i < rarity * 5; i++)
            nest.Ball(new(-5 + i * 10 / (rarity * 5f), 5 + i % 3 * 1.4f, -4.4f + i % 2), 1.3f, Color.Hex(i % 2 == 0 ? "#B98AC0" : "#E5B46A"), 6, 4);
        return nest.ToObject("Nest" + rarity);
    }

    private static MeshBuilder Chest(Color ink, Color? bands = null, float open = 0) =>
        new MeshBuilder().Add(ChestLook.Body(ink, bands: bands).Add(ChestLook.Lid(ink, bands), ChestLook.Hinge, pitch: -open), scale: 6);

    /// <summary>Over the holidays a parcel with a bow stands in its place.</summary>
    private static SceneObject Wrapped(MeshBuilder usual, string name, Color paper)
    {
        var ribbon = Color.Hex("#C8553A");
        var mesh = new MeshBuilder();
        mesh.Box(new(0, 1.9f, 0), new(5, 3.8f, 4.2f), paper.Dark(0.9f)).Box(new(0, 4.1f, 0), new(5.5f, 1, 4.7f), paper)
            .Box(new(0, 2.35f, 0), new(1, 4.7f, 4.9f), ribbon).Box(new(0, 2.35f, 0), new(5.7f, 4.7f, 1), ribbon);
        foreach (var side in (int[])[-1, 1])
            mesh.Limb(new(0, 4.8f, 0), new(side * 1.9f, 6.1f, 0), 0.3f, 0.9f, ribbon, 5);
        SceneObject original = usual.ToObject(name), parcel = mesh.ToObject("Parcel");
        parcel.Active = false;
        return SceneDesign.Node(name, original, parcel, new HolidayStashController { OriginalStash = original, HolidayStash = parcel });
    }

    /// <summary>On a flat roof, out of the rotlings' reach.</summary>
    private static SceneObject Rescue()
    {
        var scene = new MeshBuilder().Box(new(-2, 3, 0), new(9, 6, 7), Color.Hex("#C98D6B"), top: Color.Hex("#E6D2B2")).ToObject("Rescue");
        var roof = new SceneObject("Roof") { Transform = { LocalPosition = new Vector3(-2, 6, 0), LocalScale = new Vector3(MapPlace.FigureScale) } };
        roof.Transform.LocalRotation = Angles.ToRotation(0, 180);
        scene.AddChild(roof);
        scene.Add(new MapRescueeView { Roof = roof.Transform, People = [.. Enumerable.Range(0, Strangers.Survivors.Count).Select(Cast.MapSurvivor)] });
        return scene;
    }

    /// <summary>Bright in the middle, and lost in the sky.</summary>
    private static Picture Pillar(Color ink)
    {
        var picture = new Picture(PillarWidth, PillarHeight);
        for (var y = 0; y < PillarHeight; y++)
        {
            for (var x = 0; x < PillarWidth; x++)
            {
                float aside = MathF.Abs((x + 0.5f) / PillarWidth * 2 - 1), up = 1 - (y + 0.5f) / PillarHeight;
                // Two hard edges, like all light here.
                var strength = (aside < 0.36f ? 0.85f : aside < 0.9f ? 0.3f : 0) * (1 - up * up);
                var at = (y * PillarWidth + x) * 4;
                (picture.Pixels[at], picture.Pixels[at + 1], picture.Pixels[at + 2]) = (Byte(ink.R), Byte(ink.G), Byte(ink.B));
                picture.Pixels[at + 3] = Byte(strength);
            }
        }

        return picture;

        static byte Byte(float share) => (byte)(share * 255);
    }
}
