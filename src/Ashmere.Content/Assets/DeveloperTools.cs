/*
 * Builds the log console for developers: a hidden window with the log's text, and a small badge
 * with counts of messages and the frame rate. Create makes both, links them to each other through
 * the console, and packs them into one template under a canvas of their own.
 */
namespace Ashmere.Content.Assets;

using static Ashmere.Content.Kit;

public static class DeveloperTools
{
    public static DebugLogAssetHolder Create()
    {
        var console = new LogConsole();
        // The badge comes before the window because the window's close button calls its OnDrop.
        // The console and the badge refer to each other, so those links are set once all parts
        // exist.
        var badge = Badge(out var badgeNode);
        var window = new UiNode("Log")
        {
            new UiShape { Color = Colors.Plate },
            new UiNode("Lines") { new UiText { Tags = false, FontSize = 20, Color = Colors.Bone, Align = At.LowerLeft }.Out(out var text) }.Fill(24),
            IconButton(Icons.Close, dark: true).Free().Anchor(At.UpperRight, -24, -24).Does(badge.OnDrop).Named("CloseLog"),
        }.Fill().Hidden();
        (console.Text, console.Window, console.Popup, badge.DebugManager) = (text, window, badge, console);
        return new DebugLogAssetHolder { DebugLogTemplate = new UiNode("Log Console") { new Canvas { SortingOrder = 1000 }, new FpsStatistics(), console, window, badgeNode } };
    }

    /// <summary>
    /// Out hands over the parts while the tree is being built, so the popup can be added last with
    /// references to all of them.
    /// </summary>
    private static DebugLogPopup Badge(out UiNode node)
    {
        node = new UiNode("LogBadge")
        {
            new UiShape { Color = Colors.Slate, Corners = 24 }.Out(out var face),
            new UiGroup { Alpha = 0, TakesInput = false }.Out(out var group),
            Column(2, Count(Colors.Bone, out var infos), Count(Colors.Lantern, out var warnings), Count(Colors.Rot, out var errors)).Fill(10, 10, 10, 60)
                .Named("Counts").Out(out var counts),
            Text("X", Lettering.Title, Colors.Bone, At.Middle).Fill().Named("DropHere").Hidden().Out(out var hint),
            Text("", Lettering.Number with { Size = 34 }, Colors.Shallows, At.Middle).Bottom(56).Out(out UiText fps),
        }.Size(120, 210).Anchor(At.Middle);
        return node.Add(new DebugLogPopup
        {
            Background = face, Group = group, NormalColor = Colors.Slate, AlertColor = Colors.Ember, NewLogCountsParent = counts, DropHereText = hint,
            NewInfoCountText = infos, NewWarningCountText = warnings, NewErrorCountText = errors, FpsText = fps,
        });
    }

    private static UiNode Count(Color color, out UiText label) => Text("0", Lettering.Number with { Size = 34 }, color, At.Middle).Size(0, 42).Out(out label);
}
