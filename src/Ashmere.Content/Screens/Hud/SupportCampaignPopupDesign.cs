/*
 * Lays out a popup for a support message that may bring items: a parcel scene behind, and a sheet
 * with title, message, items and buttons over its lower part. Design binds the sheet to the view
 * model and gives the popup the controller and the parcel. Preview fills the popup with a sample
 * campaign through Initialize.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

/// <summary>Something was left at the door.</summary>
public sealed class SupportCampaignPopupDesign : PopupDesign<SupportCampaignPopup>
{
    /// <summary>
    /// Distance from the canvas's top edge to the sheet. The scene fills the whole canvas, so the
    /// sheet covers its lower part.
    /// </summary>
    private const float SheetTop = 1126;

    protected override SupportCampaignPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Scene")
        {
            new FadeEntrance(),
            new UiHitArea(),
            Shape(Color.Hex("#3A4F4A")).Fill(),
            ParcelStage.Create(out var parcel).Anchor(At.Top),
        }.Fill());
        // Free keeps the button out of the sheet's column, in its upper right corner. The empty
        // "Copy" node, 110 wide, keeps the title from running under it.
        var copy = IconButton(Icons.Copy).Anchor(At.UpperRight, -44, -44).Free();
        // Add returns the new CopiedLook, and its Show becomes the click's action. The command
        // "OnCopyClick" is bound to the same button further down, so a click has both effects.
        copy.Does(copy.Add(new CopiedLook { Icon = copy.Find("Icon")!.Get<UiImage>()! }).Show);
        // HasItems decides between two buttons: Collect, which also answers to Enter, or Close.
        // Both run "OnCloseClick", so the difference here is one of look and label.
        canvas.Add(new UiNode("Sheet")
        {
            SheetGround(),
            new SheetEntrance(),
            new Standing { Docked = true, Whole = true },
            new UiColumn { Padding = new Padding(52, 48, 52, 60), Spacing = 28 },
            ViewModel(out SupportCampaignViewModel vm).Out(out var controller),
            Row(0, Text("", Lettering.Display with { Size = 92 }, wrap: true).BindValue(() => vm.Title).Grow(), new UiNode("Copy").Size(110, 0)),
            Scroll(Column(0, new UiNode("Message")
            {
                new UiText { Font = Lettering.Body.Font, FontSize = 42, LineHeight = 1.5f, Color = Colors.Ink, Wrap = true }
            }.BindValue(() => vm.Message))).Grow(),
            new UiNode("Items")
            {
                new UiShape { Color = Color.Hex("#E9C795"), Corners = new Corners(86, 24, 24, 86) },
                new UiRow { Padding = new Padding(44, 24, 24, 24), Spacing = 36, Align = At.Left },
                Shape(Colors.Bone, 26).Size(52, 52),
                Text("", Lettering.Heading with { Size = 54, LineHeight = 1.16f }, wrap: true).BindValue(() => vm.Items).Grow(),
            }.MinSize(0, 172).BindActive(() => vm.HasItems),
            Localized(Button("", ButtonKind.Pay, large: true), "SupportCampaignPopup.Collect").With(new PressedBy { Keys = [Key.Enter] })
                .BindClick("OnCloseClick").BindActive(() => vm.HasItems),
            Localized(Button("", large: true), "SupportCampaignPopup.Close").BindClick("OnCloseClick").BindActive(() => vm.HasItems, negate: true),
            copy.BindClick("OnCopyClick"),
        }.Fill(0, SheetTop, 0, 0));
        return new SupportCampaignPopup { Controller = controller, Parcel = parcel };
    }

    protected override void Preview(SupportCampaignPopup popup)
    {
        var game = PreviewGame.Current;
        popup.Initialize(game.Pipeline, game.Player.Player, new SupportCampaign(
            Guid.Empty, "Sorry about Tuesday", "Your candles went out when they shouldn't have. We have found the draught, and somebody is sitting on it.",
            new() { ["HardCurrency"] = 50, ["ConsumableStaminaRegainSingle"] = 3 }));
    }
}
