/*
 * Builds the round menu around the avatar as a tree of nodes bound to ContextMenuViewModel. Build
 * first lays out the arch, the five buttons and the button that opens them, then hangs notes,
 * counts, a glow and a tooltip on the parts it kept through Out. After that it fills in the
 * references of the ContextMenu and adds both the menu and a ContextMenuLook to the root. From
 * then on the look moves the root to the avatar's feet and scales the buttons with the menu's
 * openness, so the places given here are only offsets from that moving point.
 */
namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>Five things to do, on an arch around the avatar. All places are seen from his feet.</summary>
internal static class ContextMenuDesign
{
    /// <summary>
    /// The large arc runs clockwise over the top from the left foot to the right one, which leaves
    /// the gap at the bottom, where the avatar stands.
    /// </summary>
    private static readonly VectorIcon s_arch = new VectorIcon("arch").Stroke("M4.43 15.69A8.43 8.43 0 1 1 19.57 15.69", 6.99f);

    /// <summary>
    /// The look fades the hint out as the ring fades in, so the caller must pass the group that is
    /// to make room for the menu. The menu is handed back through the out parameter, the node as
    /// the result.
    /// </summary>
    public static UiNode Build(UiGroup hint, out ContextMenu menu)
    {
        menu = new ContextMenu();
        var node = new UiNode("ContextMenu")
        {
            ViewModel(out ContextMenuViewModel vm).Out(out var controller),
            new UiNode("Ring")
            {
                new UiGroup().Out(out var ring),
                Icon(s_arch, 900, Colors.Ink.WithAlpha(0.6f)).Anchor(At.Middle, 0, 72),
                Action(Icons.Safehouse, "MapHud.ContextMenu.Button.Build", -297, -16).BindClosed(() => vm.IsSafehouseOpen, negate: true)
                    .LessonTarget(HighlightTarget.BuildButton).Out(out var safehouse),
                Action(Icons.Rally, "MapHud.ContextMenu.Button.Rally", -259, 273).BindClosed(() => vm.IsRallyFlagOpen, negate: true).Out(out var flag),
                Action(Icons.Bait, "MapHud.ContextMenu.Button.Bait", 0, 408).BindClosed(() => vm.IsBaitOpen, negate: true).Out(out var bait),
                Action(Icons.Backpack, "ButtonTray.Inventory", 259, 273).BindClosed(() => vm.IsBackpackOpen, negate: true).Out(out var backpack),
                Action(Icons.Reload, "FarhavenMap.Name", 297, -16).BindClosed(() => vm.IsMapOpen, negate: true).LessonTarget(HighlightTarget.FarhavenMapButton).Out(out var map),
            }.Size(0, 0).Anchor(At.Middle),
            IconButton(Icons.Backpack, dark: true, round: true).Anchor(At.Middle, ContextMenuLook.Beside, -16).Named("ContextMenuButton")
                .LessonTarget(HighlightTarget.ContextMenuButton).Out(out var open),
        }.Size(0, 0).Anchor(At.Middle, 0, -358);
        // Notes hang on the ring beside the buttons, not in them, so they fade with the ring but
        // don't swell with a button. They therefore repeat the places of their buttons: whoever
        // moves a button must move its note too. One property gives both the words and whether the
        // note is shown.
        ring.Owner.AddChild(Note(-297, -16).BindValue(() => vm.SafehouseNote).BindActive(() => vm.SafehouseNote));
        ring.Owner.AddChild(Note(-259, 273).BindValue(() => vm.RallyFlagNote).BindActive(() => vm.RallyFlagNote));
        ring.Owner.AddChild(Note(0, 408).BindValue(() => vm.BaitNote).BindActive(() => vm.BaitNote));
        // Counts are children of their buttons, so they follow a button's place and scale by
        // themselves.
        flag.Add(Count().BindActive(() => vm.IsRallyFlagButtonActive).BindValue(() => vm.RallyFlagCount));
        bait.Add(Count().BindActive(() => vm.IsBaitButtonActive).BindValue(() => vm.BaitCount));
        // The group of its own ignores the groups above it, so the number of uses left doesn't
        // share the state of a closed button, and it leaves taps to the button below.
        map.Add(Count().With(new UiGroup { IgnoreParents = true, TakesInput = false }).BindValue(() => vm.FarhavenMap.UsesLeft)
            .BindColor(() => vm.FarhavenMap.HasFarhavenMaps, Colors.Lantern, Colors.Mist));
        map.Add(new UiNode("Glow")
        {
            new CustomImage { Sprite = Icons.Reload, Color = Colors.Ink, TakesInput = false },
            new HighlightController { Color = Colors.Lantern, Falloff = 2, Angle = 20 },
        }.Size(75, 75).Anchor(At.Middle, 0, 3).Free().BindActive(() => vm.FarhavenMap.ShowGlow));
        // The pointer meets the map button: the right edge lies at 500 and the tip is 420 wide, so
        // its left edge lies at 80, and 80 + 217 is 297, the button's x. Moving the button or
        // changing the width calls for a new number here.
        node.Add(Tip(217).Anchor(At.Middle, At.LowerRight, 500, 78).Hidden().Named("FarhavenMapTooltip").BindActive(() => vm.FarhavenMap.IsTooltipOpen).With(Column(20,
            Text("", Lettering.Small, Colors.Bone, wrap: true).BindValue(() => vm.FarhavenMap.DescriptionText),
            SmallButton("").LessonTarget(HighlightTarget.FarhavenMapUseButton).BindValue(() => vm.FarhavenMap.ButtonText)
                .BindActive(() => vm.FarhavenMap.ShouldShowResetButton).BindClick("FarhavenMapUseButtonClicked"))));
        (menu.Controller, menu.MenuCanvasGroup, menu.ContextMenuButton) = (controller, ring, open.Get<UiButton>()!);
        (menu.SafehouseButton, menu.RallyFlagButton, menu.BaitButton) = (safehouse.Get<UiButton>()!, flag.Get<UiButton>()!, bait.Get<UiButton>()!);
        (menu.BackpackButton, menu.FarhavenMapButton) = (backpack.Get<UiButton>()!, map.Get<UiButton>()!);
        node.Add(menu);
        // The order of Buttons is the order of opening. Button i sets off at i * 0.11 and takes
        // 0.56, so the safehouse grows from 0 to 0.56 and the map, the fifth, from 0.44 to exactly
        // 1. A sixth would need 1.11 and stay short of its full size unless the shares in the look
        // change as well.
        node.Add(new ContextMenuLook
        {
            Menu = menu,
            Ring = ring,
            Hint = hint,
            Buttons = [safehouse, flag, bait, backpack, map],
            Toggle = open.Get<UiShape>()!,
            ToggleIcon = open.Find("Icon")!.Get<UiImage>()!,
        });
        return node;
    }

    /// <summary>
    /// Words and touchable area share one width, so what can be read can also be tapped. The two
    /// buttons at y -16 get 210, the three higher ones 300.
    /// </summary>
    private static UiNode Action(VectorIcon icon, string textId, float x, float y)
    {
        var button = IconButton(icon, round: true, size: 132).Anchor(At.Middle, x, y);
        // The arch is narrower at its feet.
        var width = y < 0 ? 210 : 300;
        button.Add(Localized(Text("", Lettering.Number with { Font = Fonts.Title(800) }, Colors.Bone, At.Middle).Size(width, 40).Anchor(At.Bottom, At.Top, 0, -6).Free(), textId)
            // Whoever wonders why it is closed reads what it is.
            .With(new UiGroup { IgnoreParents = true, TakesInput = false }));
        // A finger on the words means the button.
        button.Add(new UiNode("Words") { new UiHitArea() }.Size(width, 46).Anchor(At.Bottom, At.Top, 0, 0).Free());
        return button;
    }

    /// <summary>What opens the button there.</summary>
    private static UiNode Note(float x, float y) => new UiNode("Note")
    {
        MarkerSigns.Locked().Anchor(At.Middle, 50, 50),
        new UiNode("Words")
        {
            new UiShape { Color = Colors.Ink, Corners = 14, TakesInput = false },
            new UiRow { Padding = new Padding(14, 0, 14, 0), Align = At.Middle },
            Text("", Lettering.Label, Colors.Lantern),
        }.Size(0, 44).Fit(height: false).Anchor(At.Middle, 0, -134),
    }.Size(0, 0).Anchor(At.Middle, x, y);

    private static UiNode Count() => Badge(gain: true).Size(52, 52).Anchor(At.UpperRight, 6, 6);

    /// <summary>
    /// The width is fixed and the height follows the content. The pointer's middle lies that far
    /// from the left edge, just above the lower one.
    /// </summary>
    private static UiNode Tip(float pointer) => new UiNode("Tooltip")
    {
        new UiShape { Color = Colors.Ink, Corners = 18 },
        new UiColumn { Padding = new Padding(24, 18, 24, 18) },
        Pointer(28).Anchor(At.LowerLeft, At.Middle, pointer, 2).Free(),
    }.Size(420, 0).Fit(width: false);
}
