/*
 * Invites the player to link an account, with a rope scene above and a sheet with the offer below.
 * Design adds the layers from back to front: dimmer, scene, then the texts and buttons. The last
 * layer carries the view model, and its controller goes to the popup, which binds the data later
 * through Init.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Test;
using static Ashmere.Content.Kit;

/// <summary>A game on a line can't get lost.</summary>
public sealed class AccountLinkPopupDesign : PopupDesign<AccountLinkPopup>
{
    /// <summary>
    /// Measured from the top of the canvas; the scene stays visible above it.
    /// </summary>
    private const float SheetTop = 1420;

    protected override AccountLinkPopup Design(UiNode canvas)
    {
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Scene") { new FadeEntrance(), new UiHitArea(), RopeStage.Create() }.Fill());
        // Icon and amount of the reward share an inner row, so one binding hides both when nothing
        // can be claimed, and the growing message takes their room. Clicks are matched to the view
        // model by the names Decline and SignIn.
        canvas.Add(new UiNode("Invitation")
        {
            ViewModel(out AccountLinkViewModel vm).Out(out var controller),
            Localized(
                Shrinking(Text("", Lettering.Display with { Size = 104, LineHeight = 0.96f }, Colors.Ink, At.UpperLeft, wrap: true), 70).Size(620, 320)
                    .Anchor(At.UpperLeft, 44, -44), "AccountLinkPopup.Title"),
            IconButton(Icons.Close).Anchor(At.UpperRight, -44, -44).BindClick("Decline").TestId(UIElements.AccountLinkPopup.Action.Decline),
            new UiNode("Sheet")
            {
                SheetGround(),
                new SheetEntrance(),
                new Standing { Docked = true, Whole = true },
                new UiColumn { Padding = new Padding(44, 44, 44, 60), Spacing = 36 },
                Row(36,
                    Row(0,
                        new UiNode("Reward") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(150, 150).BindImage(() => vm.RewardIcon),
                        Text("", Lettering.Display with { Size = 100 }).BindValue(() => vm.RewardItemAmount)).BindActive(() => vm.IsRewardClaimable),
                    Localized(Text("", Lettering.Body with { Size = 34, LineHeight = 1.38f }, wrap: true).Grow(), "AccountLinkPopup.Message")).Size(0, 150),
                Button("", icon: Icons.Play, large: true).BindValue(() => vm.ButtonText).BindClick("SignIn"),
            }.Fill(0, SheetTop, 0, 0),
        }.Fill());
        return new AccountLinkPopup { SortOnTopDepth = true, Controller = controller };
    }

    protected override void Preview(AccountLinkPopup popup) => popup.Init(PreviewGame.Current.Player.Player, null, null);
}
