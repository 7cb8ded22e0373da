namespace Ashmere.Content;

using Korvane.Sdk.Core;

/// <summary>Everything that guilds make their emblems from.</summary>
public sealed class EmblemsScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        var assets = GuildSymbolAssetHolder.Instance;
        var page = new UiNode("Page")
        {
            new UiShape { Color = Colors.Sand },
            new UiGrid { Padding = new Padding(40, 60), Spacing = 48, RowSpacing = 56, CellSize = new(122, 122) },
        }.Fill();
        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page });
        for (var i = 0; i < 54; i++)
        {
            var emblem = world.Copy(assets.Template!, page.Transform);
            int ground = i % assets.SymbolIcons1.Count, sign = i % assets.SymbolIcons2.Count;
            emblem.Set($"A{i:00}", ground, sign, i * 5 % assets.SymbolColors1.Count, i * 7 % assets.SymbolColors2.Count);
        }
    }
}
