namespace Ashmere.Content.Environments;

using Ashmere.Map;
using Ashmere.Map.Features;

/// <summary>
/// The few inks that the whole map is printed with. Everything shares them, so the time of day changes by changing these.
/// </summary>
public sealed class MapLook
{
    private readonly Dictionary<Material, Func<Daylight, Color>> _inks = [];

    public MapLook()
    {
        Ground = Ink("Ground", t => t.Ground);
        Road = Ink("Road", t => t.Road);
        Path = Ink("Path", t => Color.Lerp(t.Ground, t.Road, 0.6f));
        Rail = Ink("Rail", t => Color.Lerp(t.Ground, Inks.Gun, 0.45f));
        Park = Ink("Park", t => t.Park);
        Forest = Ink("Forest", t => t.Park.Shade(0.88f));
        Beach = Ink("Beach", t => Color.Lerp(t.Road, t.Ground, 0.25f));
        Paving = Ink("Paving", t => Color.Lerp(t.Road, Inks.Gun, 0.24f));
        Water = Ink("Water", t => t.Water);
        Water.Mirror = 0.45f;
        Plots = Ink("Plots", t => t.Ground.Shade(1.1f));
        Flood = Ink("Flood", t => Color.Lerp(t.Water, t.Ground, 0.3f));
        Flood.Mirror = 0.3f;
        Ripples = Ink("Ripples", t => Color.Lerp(t.Water, t.Road, 0.3f));
        Marks = Ink("Marks", t => Color.Lerp(t.Road, t.Ground, 0.34f));
        Solids = Ink("Solids", _ => Color.White);
        Trees = Ink("Trees", _ => Color.White);
        Trees.Yields = true;
        Lamps = Ink("Lamps", t => Color.Hex(t.HasLamps ? "#FFE0A0" : "#5B6B70"));
        Lamps.Glow = 1;
        Lamplight = Shine();
        LooseLamplight = [Shine(), Shine()];
        Glints = Ink("Glints", t => !t.HasLamps ? Color.Clear : t.IsNight ? new Color(1, 0.69f, 0.33f) : new Color(1, 0.8f, 0.5f));
        Glints.Mirrored = true;
        Mist = Ink("Mist", t => !t.HasLamps ? Color.Clear : Color.Lerp(t.Light.Fog, Color.White, 0.25f).WithAlpha(t.IsNight ? 0.13f : 0.16f));
        Mist.Glow = 1;
        Fireflies = [Swarm(), Swarm()];
        Buildings = Ink("Buildings", t => t.Roof);
        Windows = Ink("Windows", t => Color.White.WithAlpha(t.HasLamps ? 1 : 0));
        Windows.Glow = 1;
        Names = Ink("Names", t => Color.Hex(t.IsNight ? "#CDE2D2" : "#5B4A3A"));
        FarHills = Air("Far hills", 0.16f);
        NearHills = Air("Near hills", 0.27f);
        Towers = Air("Towers", 0.38f);
        Stars = Ink("Stars", t => Color.Hex("#D9EBDD").WithAlpha(t.IsNight ? 1 : 0));
        Stars.Glow = 1;
        Mark = Ink("Mark", t => Color.Hex(t.IsNight ? "#FFE7B0" : "#FFF8E6"));
        Mark.Glow = 0.75f;
        Reach = Ink("Reach", t => t.IsNight ? Colors.Lantern : Colors.Ember);
        Reach.Glow = 0.75f;
        LetSnowLie();
    }

    public Material Ground { get; }
    public Material Road { get; }
    public Material Path { get; }
    public Material Rail { get; }
    public Material Park { get; }
    public Material Forest { get; }
    public Material Beach { get; }
    public Material Paving { get; }
    public Material Water { get; }
    public Material Buildings { get; }
    public Material Plots { get; }
    public Material Flood { get; }
    public Material Ripples { get; }
    public Material Marks { get; }

    /// <summary>For fences, wrecks and the like, which bring their own colours.</summary>
    public Material Solids { get; }

    /// <summary>So do trees, but they bow to the player.</summary>
    public Material Trees { get; }

    public Material Lamps { get; }

    /// <summary>Lies on the ground below lamps.</summary>
    public Material Lamplight { get; }

    /// <summary>The same of lamps that flicker, see <see cref="MapAir"/>.</summary>
    public Material[] LooseLamplight { get; }

    /// <summary>Lamps as the water shows them.</summary>
    public Material Glints { get; }

    public Material Mist { get; }

    /// <summary>Two swarms, see <see cref="MapAir"/>.</summary>
    public Material[] Fireflies { get; }

    public Material Windows { get; }

    /// <summary>For the names of streets.</summary>
    public Material Names { get; }

    public Material FarHills { get; }
    public Material NearHills { get; }
    public Material Towers { get; }
    public Material Stars { get; }

    /// <summary>Shows on the ground where the player stands.</summary>
    public Material Mark { get; }

    /// <summary>Of the ring within which the player reaches everything.</summary>
    public Material Reach { get; }

    public MapTimeOfDayEnvironmentSettings At(Daylight time) => new()
    {
        Light = time.Light,
        FigureGlow = time.IsNight ? 0.5f : time.HasLamps ? 0.15f : 0,
        Inks = _inks.ToDictionary(i => i.Key, i => i.Value(time)),
    };

    public MapFeatureStyleDefinitions Styles() => new()
    {
        AreaWaterStyleDefinition = new AreaWaterStyle { FillMaterial = Water },
        DetailStyleDefinition = new DetailStyle
        {
            Plots = Plots, Flood = Flood, Ripples = Ripples, Marks = Marks, Solids = Solids, Trees = Trees, Lamps = Lamps, Lamplight = Lamplight,
            LooseLamplight = LooseLamplight, Glints = Glints,
            Mist = Mist, Fireflies = Fireflies,
        },
        LineWaterStyleDefinition = new LineWaterStyle { Material = Water, Width = 8 },
        RegionStyleDefinitions =
        {
            [RegionUsage.Unspecified] = new RegionStyle { FillMaterial = Park },
            [RegionUsage.Forest] = new RegionStyle { FillMaterial = Forest },
            [RegionUsage.Beach] = new RegionStyle { FillMaterial = Beach },
            [RegionUsage.Paved] = new RegionStyle { FillMaterial = Paving },
        },
        SegmentStyleDefinitions =
        {
            [SegmentUsage.Unspecified] = new SegmentStyle { Material = Road, Width = StreetWidths.Of(SegmentUsage.Unspecified) },
            [SegmentUsage.Road] = new SegmentStyle { Material = Road, Width = StreetWidths.Of(SegmentUsage.Road) },
            [SegmentUsage.ArterialRoad] = new SegmentStyle { Material = Road, Width = StreetWidths.Of(SegmentUsage.ArterialRoad) },
            [SegmentUsage.Highway] = new SegmentStyle { Material = Road, Width = StreetWidths.Of(SegmentUsage.Highway) },
            [SegmentUsage.ControlledAccessHighway] = new SegmentStyle { Material = Road, Width = StreetWidths.Of(SegmentUsage.ControlledAccessHighway) },
            [SegmentUsage.Footpath] = new SegmentStyle { Material = Path, Width = StreetWidths.Of(SegmentUsage.Footpath) },
            [SegmentUsage.Rail] = new SegmentStyle { Material = Rail, Width = StreetWidths.Of(SegmentUsage.Rail) },
            [SegmentUsage.Ferry] = new SegmentStyle { Material = Beach, Width = StreetWidths.Of(SegmentUsage.Ferry) },
        },
        ExtrudedStructureStyleDefinitions =
        {
            [StructureUsage.Unspecified] = new ExtrudedStructureStyle { WallMaterial = Buildings, WindowMaterial = Windows, WindowLightMaterial = Lamplight }
        },
        ModeledStructureStyleDefinitions = { [StructureUsage.Unspecified] = new ModeledStructureStyle { BuildingMaterial = Buildings } },
    };

    /// <summary>What lies so far away that the air hides most of it.</summary>
    private Material Air(string name, float depth)
    {
        var material = Ink(name, t => Color.Lerp(t.Light.Fog, t.Distance, depth));
        material.Glow = 1;
        return material;
    }

    private Material Shine()
    {
        var shine = Ink("Lamplight", t => !t.HasLamps ? Color.Clear : t.IsNight ? new Color(1, 0.72f, 0.38f, 0.13f) : new Color(1, 0.88f, 0.58f, 0.13f));
        shine.Glow = 1;
        return shine;
    }

    private Material Swarm()
    {
        var swarm = Ink("Fireflies", t => Color.Hex("#FFF2A0").WithAlpha(t.HasLamps ? 1 : 0));
        swarm.Glow = 1;
        return swarm;
    }

    /// <summary>Streets are swept, paths hardly.</summary>
    private void LetSnowLie()
    {
        foreach ((var ink, var snow) in (ReadOnlySpan<(Material, float)>)
            [(Buildings, 1), (Solids, 1), (Trees, 0.9f), (Ground, 0.9f), (Park, 0.9f), (Forest, 0.9f), (Plots, 0.8f), (Beach, 0.6f), (Paving, 0.5f), (Path, 0.4f), (Rail, 0.3f)])
            ink.Snow = snow;
    }

    private Material Ink(string name, Func<Daylight, Color> color)
    {
        var material = new Material(name) { Color = color(Daylight.Day) };
        _inks.Add(material, color);
        return material;
    }
}
