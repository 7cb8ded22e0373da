namespace Ashmere.Map;

public partial class MapAssetHolder
{
    private readonly Picture?[] _missionPillars = new Picture?[4];

    /// <summary>How markers look, by what stands there.</summary>
    public List<MapMarkerAsset> MapMarkers { get; set; } = [];

    /// <summary>Makes the light above missions of a rarity.</summary>
    public Func<ItemRarity, Picture> MissionPillarGraphics { get; set; } = _ => new Picture(1, 1);

    /// <summary>The light above the next mission of the story.</summary>
    public Picture StoryPillar { get; set; } = new(1, 1);

    /// <summary>What the player leaves where he has won for the story.</summary>
    public SceneObject LitLamp { get; set; } = new("LitLamp");

    /// <summary>How much larger than life figures are on the map.</summary>
    public float MapFigureScale { get; set; } = 1;

    /// <summary>The figure of a rotling.</summary>
    public Func<RotlingType, SceneObject> GetMapRotlingVisual { get; set; } = type => new SceneObject(type.ToString());

    /// <summary>One of the raiders; any number names one.</summary>
    public Func<int, SceneObject> GetRaider { get; set; } = index => new SceneObject($"Raider{index}");

    /// <summary>Somebody who waits for help.</summary>
    public SceneObject EncounterWithRescuees { get; set; } = new("Rescue");

    /// <summary>The house of which somebody keeps the plan.</summary>
    public SceneObject Reward_EncounterSafehouse { get; set; } = new("Safehouse");

    public Sprite? EncounterSafehouseReward { get; set; }
    public Sprite? EncounterRescueReward { get; set; }
    public Sprite? EncounterSoftCurrencyReward { get; set; }
    public Sprite? EncounterGachaReward { get; set; }

    /// <summary>Only the bike brings the player that far.</summary>
    public Sprite? BikeSign { get; set; }

    public MapMarkerAsset GetMapMarker(MapMarkerType type, MapMarkerModifier modifiers) =>
        MapMarkers.Find(asset => asset.Type == type && asset.Modifiers == modifiers)
        ?? throw new InvalidOperationException($"Could not find map marker for type: {type}.");

    public Picture GetMissionPillar(ItemRarity rarity) => _missionPillars[(int)rarity] ??= MissionPillarGraphics(rarity);

    /// <summary>What an encounter pays above all; null when nothing stands out.</summary>
    public Sprite? GetRewardSign(string missionSubtypeId) =>
        MissionSubtype.IsRescue(missionSubtypeId) ? EncounterRescueReward
        : missionSubtypeId.Contains("Safehouse") ? EncounterSafehouseReward
        : missionSubtypeId.Contains("SoftCurrency") ? EncounterSoftCurrencyReward
        : missionSubtypeId.Contains("Gacha") ? EncounterGachaReward
        : null;

    /// <param name="difference">How many levels the mission lies above the player's power.</param>
    public Color GetDifficultyColor(int difference) => DifficultyColors[Math.Clamp(difference + 3, 0, DifficultyColors.Count - 1)];

    public sealed class MapMarkerAsset
    {
        public MapMarkerType Type { get; set; }

        public MapMarkerModifier Modifiers { get; set; }

        /// <summary>With a <see cref="MapMarker"/>.</summary>
        public SceneObject MapMarkerTemplate { get; set; } = null!;

        /// <summary>With a <see cref="MapMarkerHUD"/>.</summary>
        public SceneObject HUDTemplate { get; set; } = null!;

        /// <summary>Stands on the ring of those who place a flare: so far friends will reach such a marker. Null for most.</summary>
        public SceneObject? InteractionRangeSignTemplate { get; set; }

        /// <summary>With a <see cref="RadarMarker"/>.</summary>
        public SceneObject? RadarItem { get; set; }

        public Sprite? Icon { get; set; }

        /// <summary>The sign's colours by rarity; without any it tells how hard the mission is.</summary>
        public List<Color> FaceColors { get; set; } = [];

        /// <summary>Tells its kind from a distance, instead of the rarity's.</summary>
        public Color? Rim { get; set; }
    }
}
