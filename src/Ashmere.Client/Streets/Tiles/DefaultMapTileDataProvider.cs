/*
 * Builds the address template of map files; doubled braces survive for GetTileUrl to fill.
 */
namespace Ashmere.Map.Data;

public sealed class DefaultMapTileDataProvider : DefaultTileDataProviderBase
{
    public override string GetTileUrlTemplate() => $"https://{Host}/x{{3:D4}}/{{2}}/{{0}}/{{1}}.map.fb";
}
