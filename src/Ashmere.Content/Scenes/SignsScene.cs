namespace Ashmere.Content;

using Korvane.Sdk.Core;

/// <summary>The signs of the catalogue: talents, stats, features.</summary>
public sealed class SignsScene : CatalogueScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        var catalogue = SpriteDefinitions.Instance;
        Show(world, catalogue.ItemSprites.Concat(catalogue.UserDefinedSprites).Where(data => data.Icon?.Icon != null), 88);
    }
}
