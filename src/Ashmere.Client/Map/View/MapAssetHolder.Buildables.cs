namespace Ashmere.Map;

public partial class MapAssetHolder
{
    private const int LastLook = 5, HighestLevel = 99;

    /// <summary>What players build, by the item that it is made from. A safehouse has one entry for each of its looks.</summary>
    public List<BuildableAsset> Buildables { get; set; } = [];

    public BuildableAsset DefaultBuildable { get; set; } = new();

    /// <summary>Lies under something that is being placed. With a <see cref="BuildablePlacementOutline"/>.</summary>
    public SceneObject BuildablePlacementOutline { get; set; } = new("Outline");

    /// <summary>Where it can't stand: a disc 1 m across.</summary>
    public SceneObject BuildingDeniedArea { get; set; } = new("DeniedArea");

    /// <summary>How far friends will reach from a flare: a ring 1 m across.</summary>
    public SceneObject RallyFlagInteractionRangeRing { get; set; } = new("Reach");

    /// <summary>A safehouse has grown.</summary>
    public SceneObject SafehouseUpgradeVFX { get; set; } = new("SafehouseUpgrade");

    /// <summary>The shot that becomes a flare. It goes where it looks.</summary>
    public SceneObject FlareGunVFX { get; set; } = new("FlareShot");

    public BuildableAsset GetBuildable(string buildableId) => Buildables.Find(asset => asset.Id == buildableId) ?? DefaultBuildable;

    /// <summary>How a safehouse of that level looks.</summary>
    public BuildableAsset GetSafehouse(string buildableId, int level)
    {
        return Buildables.Find(asset => asset.Id == buildableId && IsWithin(Math.Clamp(asset.Level, 1, LastLook))) ?? DefaultBuildable;

        bool IsWithin(int look) => level >= FirstLevel(look) && level < FirstLevel(look + 1);
        static int FirstLevel(int look) => look switch
        {
            1 => 1,
            > LastLook => HighestLevel,
            _ => Ged.Instance.GetConfig<int>("Map.SafehouseVisualization.Level" + look),
        };
    }

    public sealed class BuildableAsset
    {
        public string Id { get; set; } = "";

        public SceneObject Template { get; set; } = new("Buildable");

        /// <summary>The same while it isn't built yet. With a <see cref="BuildablePlacementView"/>.</summary>
        public SceneObject PlacementTemplate { get; set; } = new("Ghost");

        public Sprite? Icon { get; set; }

        public BuildableAssetType BuildableType { get; set; }

        /// <summary>Which look of a safehouse this is, from 1 to 5.</summary>
        public int Level { get; set; }
    }
}
