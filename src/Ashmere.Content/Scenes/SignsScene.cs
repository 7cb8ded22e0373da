using Ashmere.Client.Services;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Content;

/// <summary>The signs of the catalogue: talents, stats, features.</summary>
public sealed class SignsScene : CatalogueScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        SpriteDefinitions catalogue = SpriteDefinitions.Instance;
        Show(world, catalogue.ItemSprites.Concat(catalogue.UserDefinedSprites).Where(data => data.Icon?.Icon != null), 88);
    }
}
