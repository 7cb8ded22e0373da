namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class ShopPopupDesign : PopupDesign<ShopPopup>
{
    private const float Foot = 184;

    protected override ShopPopup Design(UiNode canvas)
    {
        canvas.Add(TabbedPage(
            Localized(Text("", Lettering.Display with { Size = 84 }, Colors.Bone), "Event.Shop.Title"),
            new UiNode("Tabs") { new UiRow { Spacing = 8, Align = At.LowerLeft }, new ButtonGroup().Out(out var group) },
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                Scroll(new UiNode("Shelves")
                {
                    ViewModel(out ShopPopup.ShelvesViewModel vm).Out(out var controller),
                    new UiColumn { Padding = new Padding(PageMargin, 32, PageMargin, Foot + 60) },
                    new UiNode("Sections") { new UiStacks { StackWidth = ShopShelves.Width, Spacing = 52, Align = At.Top } }
                        .BindList(() => vm.Sections, section => new UiNode("Section") { new UiColumn() }.BindTemplate(() => section.SectionTemplate)),
                }).Fill(),
            },
            needsNoTitle: true));
        canvas.Add(new UiNode("Templates") { Tab().Out(out ShopTabButton tab) }.Hidden());
        return new ShopPopup { Controller = controller, TabButtons = group, TabButtonTemplate = tab.Owner };
    }

    protected override void Preview(ShopPopup popup)
    {
        var game = PreviewGame.Current;
        popup.Initialize(game.Pipeline, game.Shop.ShopViewModel, ignoreAutoScroll: true);
    }

    private static UiNode Tab()
    {
        var button = new UiButton();
        var tab = new UiNode("Tab")
        {
            new UiShape { Color = Colors.Slate, Corners = new Corners(26, 0) }.Out(out var face),
            new UiRow { Align = At.Middle, Spacing = 14 },
            button,
            Text("", Lettering.Number, Colors.Mist, At.Middle).Out(out UiText label),
            // Not a badge: they are for sale, and nothing has to be done about them.
            Note("Amount", Colors.Mist, out var amount),
            Note("Timer", Colors.Lantern, out var time),
        }.Grow();
        tab.Rect().SizeDelta = new(0, 80);
        tab.Add(new TabLook { Face = face, Label = label });
        tab.Add(new ShopTabButton
        {
            Label = label, ActionButton = button, TimerText = time, Timer = time.Owner.Parent!, NotificationBadge = amount.Owner.Parent!,
            NotificationAmount = amount
        });
        return tab;
    }

    private static UiNode Note(string name, Color color, out UiText text) => new UiNode(name)
    {
        new UiShape { Color = Colors.Ink, Corners = 12, TakesInput = false },
        new UiRow { Padding = new Padding(12, 0, 12, 0), Align = At.Middle },
        Text("", Lettering.Number with { Size = 30 }, color).Out(out text),
    }.Size(0, 42);
}
