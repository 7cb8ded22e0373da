using Ashmere.Client.Services;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Content;

/// <summary>The contact sheet: the art of every item, card and sign of the catalogue.</summary>
public sealed class CatalogueScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        var page = new UiNode("Page")
        {
            new UiShape { Color = Colors.Bone },
            new UiGrid { Padding = new Padding(16, 16), Spacing = 4, RowSpacing = 4, CellSize = new(84, 106) },
        };
        SpriteDefinitions catalogue = SpriteDefinitions.Instance;
        foreach (SpriteData data in catalogue.ItemSprites.Concat(catalogue.UserDefinedSprites))
        {
            page.Add(new UiNode(data.Name)
            {
                new UiNode("Sun") { new UiShape { Color = Colors.Sand, Corners = 42 } }.Size(80, 80).Anchor(At.Top),
                new UiNode("Icon") { new UiImage { Sprite = data.Icon, Color = data.Icon?.Icon == null ? Colors.White : Colors.Ink, KeepProportions = true } }.Size(80, 80).Anchor(At.Top),
                new UiNode("Name") { new UiText { Text = data.Name, Font = Fonts.Text(600), FontSize = 15, MinFontSize = 7, Color = Colors.Ink, Align = At.Middle } }.Bottom(20),
            });
        }

        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page.Fill() });
    }
}
