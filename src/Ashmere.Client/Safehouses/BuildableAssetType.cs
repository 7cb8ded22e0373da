namespace Ashmere.Map;

/// <summary>What players can put on the map. Its name is that of the rules for its place.</summary>
public enum BuildableAssetType
{
    Safehouse = 0,
    Bait = 1,
    RallyFlag = 2,
}
