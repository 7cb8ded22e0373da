namespace Ashmere.Map.Data;

/// <summary>Where there is no file, there are no missions.</summary>
public sealed class DefaultMissionTileDataProvider : DefaultTileDataProviderBase
{
    public override string GetTileUrlTemplate() => $"https://{Host}/x{{3:D4}}/{{2}}/{{0}}/{{1}}.missions.fb";

    public override byte[]? GetDefaultData(MapTile tile, int statusCode) => null;
}
