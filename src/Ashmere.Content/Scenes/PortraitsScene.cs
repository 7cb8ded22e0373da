using Ashmere.Client.Services;
using Ashmere.Model.Content;
using Ashmere.UX;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Content;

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
        PortraitAssetHolder parts = PortraitAssetHolder.Instance;
        int number = 0;
        foreach (Item hero in (Ged.Instance ?? GedContainer.Ged).Item!.Where(item => item.Type == ItemType.Hero))
        {
            SceneObject portrait = parts.PortraitTemplate!.Copy();
            portrait.Get<PlayerPortrait>()!.Init(SpriteDefinitions.Instance.GetPortrait(hero.Id), parts.PortraitColors[number++ % parts.PortraitColors.Count].Color);
            page.AddChild(portrait);
        }

        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page.Fill() });
    }
}
