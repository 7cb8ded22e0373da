namespace Ashmere.Content;

using Korvane.Sdk.Core;

/// <summary>All faces that players can choose, each over another ink.</summary>
public sealed class PortraitsScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        var page = new UiNode("Page")
        {
            new UiShape { Color = Colors.Sand },
            new UiGrid { Padding = new Padding(60, 60), Spacing = 40, RowSpacing = 40, CellSize = new(120, 120) },
        };
        var parts = PortraitAssetHolder.Instance;
        var number = 0;
        foreach (var hero in (Ged.Instance ?? GedContainer.Ged).Item!.Where(item => item.Type == ItemType.Hero))
        {
            var portrait = parts.PortraitTemplate!.Copy();
            portrait.Get<PlayerPortrait>()!.Init(SpriteDefinitions.Instance.GetPortrait(hero.Id), parts.PortraitColors[number++ % parts.PortraitColors.Count].Color);
            page.AddChild(portrait);
        }

        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page.Fill() });
    }
}
