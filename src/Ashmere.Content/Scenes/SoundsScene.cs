namespace Ashmere.Content;

using Korvane.Sdk.Audio;
using Korvane.Sdk.Core;

/// <summary>A button for every sound of the game. Pressing one that goes on stops it again.</summary>
public sealed class SoundsScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        var page = new UiNode("Page")
        {
            new UiShape { Color = Colors.Bone },
            new UiGrid { Padding = new Padding(24, 24), Spacing = 8, RowSpacing = 8, CellSize = new(200, 84) },
        };
        foreach (var sound in AudioEventHolder.Instance.Events)
        {
            var name = sound.DefinitionID;
            var button = new UiButton();
            button.Clicked.Listen(() => Press(name));
            page.Add(new UiNode(name)
            {
                new UiShape { Color = name.StartsWith("Music", StringComparison.Ordinal) ? Colors.Mere : Colors.Slate, Corners = 18 },
                button,
                new UiNode("Name")
                {
                    new UiText { Text = name.Replace("/", "\n"), Font = Fonts.Text(600), FontSize = 24, MinFontSize = 12, Color = Colors.Bone, Align = At.Middle }
                }.Fill(8),
            });
        }

        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page.Fill() });
    }

    private static void Press(string name)
    {
        var music = name.StartsWith("Music", StringComparison.Ordinal);
        if (music && AudioEventManager.Instance.IsEventPlaying(name))
            AudioEventManager.Instance.StopEvent(name);
        else
            AudioEventManager.Instance.PlayEvent(name);
    }
}
