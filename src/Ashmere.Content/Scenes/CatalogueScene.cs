namespace Ashmere.Content;

using Korvane.Sdk.Core;

/// <summary>The contact sheet: the art of every item, figure, chest and card. Best seen with `--size 1080x1920 --after 15`.</summary>
public class CatalogueScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        var catalogue = SpriteDefinitions.Instance;
        Show(world, catalogue.ItemSprites.Concat(catalogue.UserDefinedSprites).Where(data => data.Icon?.Picture != null), 81);
    }

    protected static void Show(World world, IEnumerable<SpriteData> entries, float size)
    {
        var page = new UiNode("Page")
        {
            new UiShape { Color = Colors.Bone },
            new UiGrid { Padding = new Padding(14, 14), Spacing = 6, RowSpacing = 6, CellSize = new(size, size + 20) },
        };
        foreach (var data in entries)
        {
            var icon = data.Icon!;
            page.Add(new UiNode(data.Name)
            {
                new UiNode("Sun") { new UiShape { Color = Colors.Sand, Corners = size / 2 } }.Size(size, size).Anchor(At.Top),
                new UiNode("Icon") { new UiImage { Sprite = icon, Color = icon.Icon == null ? Colors.White : Colors.Ink, KeepProportions = true } }.Size(size, size).Anchor(At.Top),
                new UiNode("Name")
                {
                    new UiText { Text = data.Name, Font = Fonts.Text(600), FontSize = 14, MinFontSize = 6, Color = Colors.Ink, Align = At.Middle, Wrap = false }
                }.Bottom(20),
            });
        }

        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page.Fill() });
    }
}
