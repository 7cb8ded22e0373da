namespace Ashmere.Content.Environments;

using Ashmere.Content.Effects;
using Ashmere.Content.Screens;
using Ashmere.Map;
using Ashmere.Map.Data;

/// <summary>What players leave on the map, and how it looks while they find a place for it.</summary>
public static class BuildableTemplates
{
    private const int Looks = 5, Pieces = 96;
    private const float OutlineRadius = 15, HouseRadius = 10, BaitHeight = 15;

    private static readonly Color s_free = Color.Hex("#D9FFF2").WithAlpha(0.86f), s_blocked = Color.Hex("#FFB0A8").WithAlpha(0.86f);
    private static readonly Material s_light = new("Light") { Color = Color.White.WithAlpha(0.86f), Cover = s_free, Glow = 1, Order = 40 };

    public static void AddTo(MapAssetHolder assets)
    {
        SceneObject[] houses = [.. Enumerable.Range(1, Looks).Select(look => new MeshBuilder().Add(MapStructures.Safehouse(look), scale: 1.5f).ToObject("Safehouse" + look))];
        foreach (var house in houses)
            house.Add(new FreeGround { Radius = HouseRadius });
        var plan = Ghost(houses[0]);
        foreach (var kind in (ReadOnlySpan<string>)["SafehouseGunToken", "SafehouseHeroToken", "SafehouseSoftCurrencyToken", "SafehousePerkToken"])
        {
            for (var look = 1; look <= Looks; look++)
                assets.Buildables.Add(new()
                {
                    Id = kind, Level = look, Template = houses[look - 1], PlacementTemplate = plan, BuildableType = BuildableAssetType.Safehouse,
                    Icon = Icons.Safehouse
                });
        }

        string[] baits = ["BaitEasy", "BaitNormal", "BaitHard", "BaitVeryHard"];
        for (var i = 0; i < baits.Length; i++)
        {
            var bait = new MeshBuilder().Add(MapStructures.Bait(i + 1), scale: 1.8f).ToObject(baits[i]);
            bait.Add(new FreeGround());
            assets.Buildables.Add(new() { Id = baits[i], Template = bait, PlacementTemplate = Ghost(bait), BuildableType = BuildableAssetType.Bait, Icon = Icons.Bait });
            var smoke = MapEffects.BaitSmoke.Copy();
            smoke.Transform.LocalPosition = new Vector3(0, BaitHeight, 0);
            bait.AddChild(smoke);
        }

        var flare = new MeshBuilder().Add(MapStructures.RallyFlag(), scale: 1.2f).ToObject("RallyFlag");
        flare.Add(new FreeGround());
        assets.Buildables.Add(new() { Id = "RallyFlag", Template = flare, PlacementTemplate = Ghost(flare), BuildableType = BuildableAssetType.RallyFlag, Icon = Icons.Rally });
        assets.DefaultBuildable = assets.Buildables[0];
        assets.MapMarkers.Add(new()
        {
            Type = MapMarkerType.Safehouse, Icon = Icons.Safehouse, MapMarkerTemplate = MapMarkerTemplates.Marker(new MapMarkerSafehouse(), Colors.Bone),
            HUDTemplate = MarkerSigns.Structure(Icons.Safehouse, Colors.Shallows),
        });
        assets.MapMarkers.Add(new()
        {
            Type = MapMarkerType.Bait, Icon = Icons.Bait, MapMarkerTemplate = MapMarkerTemplates.Marker(new MapMarkerBait()),
            HUDTemplate = MarkerSigns.Structure(Icons.Bait, Colors.Difficulty(0)),
        });
        var flag = new MapMarkerRallyFlag();
        var flagMarker = MapMarkerTemplates.Marker(flag);
        flag.Visualization.AddChild(flare.Copy());
        flag.Flare = flag.Visualization.AddChild(Burning(MapEffects.Flare, Colors.Rot));
        flag.FlareAlternate = flag.Visualization.AddChild(Burning(MapEffects.FlareAlternate, Colors.Lantern));
        assets.MapMarkers.Add(new()
        {
            Type = MapMarkerType.RallyFlag, Icon = Icons.Rally, MapMarkerTemplate = flagMarker, HUDTemplate = MarkerSigns.Structure(Icons.Rally, Colors.Ember),
        });
        assets.SafehouseUpgradeVFX = MapEffects.Upgrade;
        assets.FlareGunVFX = MapEffects.FlareShot;
        assets.BuildingDeniedArea = Disc(0.5f, Color.Hex("#5A2A3E").WithAlpha(0.56f), Color.Hex("#E0485A"), 0.014f, order: 20, gapEvery: 3);
        assets.BuildablePlacementOutline = Outline();
        assets.RallyFlagInteractionRangeRing = Disc(0.5f, Color.Clear, Colors.Lantern, 0.009f, order: 28, gapEvery: 3);
        var wave = Flat("Wave", Rim(0.5f, 0.012f, int.MaxValue), Colors.Lantern, order: 28);
        wave.Add(new InteractionRangeIndicatorView());
        assets.RallyFlagInteractionRangeRing.AddChild(wave);
        (MapMarkerType, VectorIcon)[] reached =
        [
            (MapMarkerType.Encounter, Icons.Encounter), (MapMarkerType.Stash, Icons.Stash), (MapMarkerType.InfestedSite, Icons.Infested),
            (MapMarkerType.Safehouse, Icons.Safehouse), (MapMarkerType.Bait, Icons.Bait),
        ];
        foreach ((var type, var icon) in reached)
            assets.GetMapMarker(type, MapMarkerModifier.None).InteractionRangeSignTemplate = MarkerSigns.Reach(icon);
    }

    /// <summary>A star, and its light on the streets below.</summary>
    private static SceneObject Burning(SceneObject star, Color light)
    {
        var burning = SceneDesign.Node(star.Name, SceneDesign.Node("Star", new RallyFlagFlareView(), star.Copy()));
        foreach ((var radius, var order) in (ReadOnlySpan<(float, int)>)[(26, 26), (15, 28)])
            burning.AddChild(Disc(radius, light.WithAlpha(0.2f), Color.Clear, 1, order)).Transform.LocalPosition = new Vector3(0, 0.3f, 0);
        return burning;
    }

    /// <summary>The same, made of light.</summary>
    private static SceneObject Ghost(SceneObject template)
    {
        var body = template.Copy();
        body.Name = "Ghost";
        foreach (var part in body.GetAllBelow<Drawable>())
            (part.Material, part.CastsShadow, part.Fog) = (s_light, false, false);

        return SceneDesign.Node("Placement", new BuildablePlacementView { Ghost = body, FreeColor = s_free, BlockedColor = s_blocked }, body);
    }

    private static SceneObject Outline()
    {
        SceneObject free = Disc(OutlineRadius, Colors.Mere.WithAlpha(0.4f), Colors.Mere, 1.5f, order: 30),
            blocked = Disc(OutlineRadius, Colors.Rot.WithAlpha(0.5f), Colors.Rot, 1.5f, order: 30);
        return SceneDesign.Node("Outline", new BuildablePlacementOutline { Free = free, Fill = blocked }, free, blocked);
    }

    private static SceneObject Disc(float radius, Color fill, Color edge, float width, int order, int gapEvery = int.MaxValue)
    {
        var ground = new MeshBuilder { Grain = 0 };
        for (var i = 0; i < Pieces; i++)
            ground.Ground(Color.White, 0, Vector2.Zero, Around(i) * radius, Around(i + 1) * radius);
        return SceneDesign.Node("Disc", Flat("Fill", ground, fill, order), Flat("Edge", Rim(radius, width, gapEvery), edge, order + 1));
    }

    private static MeshBuilder Rim(float radius, float width, int gapEvery)
    {
        var rim = new MeshBuilder { Grain = 0 };
        for (var i = 0; i < Pieces; i++)
        {
            (var from, var to) = (Around(i), Around(i + 1));
            if (i % gapEvery != gapEvery - 1)
                rim.Ground(Color.White, 0, from * (radius - width), to * (radius - width), to * radius, from * radius);
        }

        return rim;
    }

    private static Vector2 Around(int piece) => new(MathF.Sin(piece * MathF.Tau / Pieces), MathF.Cos(piece * MathF.Tau / Pieces));

    private static SceneObject Flat(string name, MeshBuilder mesh, Color ink, int order) => SceneDesign.Node(name, new MeshView
    {
        Mesh = mesh.ToMesh(name), CastsShadow = false, Fog = false, Material = new Material(name) { Color = ink with { A = MathF.Min(ink.A, 0.99f) }, Glow = 1, Order = order },
    });
}
