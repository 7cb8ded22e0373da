using Ashmere.Client.Services;
using Korvane.Engine;

namespace Ashmere.Content.Assets;

public static class DeveloperTools
{
    public static DebugLogAssetHolder Create()
    {
        var console = new LogConsole();
        UiNode page = new UiNode("Log")
        {
            new UiShape { Color = Colors.Plate },
            new UiNode("Lines") { new UiText { Tags = false, FontSize = 20, Color = Colors.Bone, Align = At.LowerLeft }.Out(out UiText text) }.Fill(24),
            Kit.IconButton(Icons.Close, dark: true).Free().Anchor(At.UpperRight, -24, -24).Out(out UiNode close),
        }.Fill();
        console.Text = text;
        close.Get<UiButton>()!.Clicked.Add(console.Close);
        return new DebugLogAssetHolder { DebugLogTemplate = new UiNode("Log Console") { new Canvas { SortingOrder = 1000 }, console, page } };
    }
}
