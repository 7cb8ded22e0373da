namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

public sealed class TooltipDesign : PopupDesign<Tooltip>
{
    private const float Widest = 520, Above = 20;

    protected override UISoundType Sound => UISoundType.None;

    protected override Tooltip Design(UiNode canvas)
    {
        var bubble = Kit.Tooltip("").Out(out UiText label);
        var root = new UiNode("Root")
        {
            // Short texts get a small bubble, long ones more lines.
            new UiColumn { Stretch = false, Align = At.Bottom, Padding = new Padding(0, 0, 0, Above) },
            new SizeFitter { Height = true },
            new DialogEntrance(),
            new UiNode("Top").Anchor(At.Top).Free().Out(out var top),
            new UiNode("Bottom").Anchor(At.Bottom).Free().Out(out var bottom),
            bubble,
        }.Size(Widest, 0).Anchor(At.LowerLeft, At.Bottom);
        canvas.Add(new UiNode("Window") { root }.Fill().Beyond());
        return new Tooltip
        {
            Additive = true,
            // Most screens lie on top, too.
            SortOnTopDepth = true,
            ToolTipRoot = root.Rect(),
            MessageBubble = bubble.Rect(),
            TopPosition = top.Rect(),
            BottomPosition = bottom.Rect(),
            Arrow = bubble.Find("Pointer")!.Anchor(At.Bottom, At.Middle, 0, 2).Rect(),
            Label = label,
            ExtraScreenGap = new(HudMargin, HudMargin),
        };
    }

    protected override void Preview(Tooltip popup)
    {
        var canvas = popup.Owner.GetBelow<Canvas>(includeInactive: true)!;
        var target = PopupManager.Instance.FindTopmostPopup()?.Owner.GetBelow<UiButton>()?.Owner ?? canvas.Owner;
        popup.Init(canvas.Camera!, target, "They hear a shot three streets away. A bow they don't hear at all.", At.Top);
    }
}
