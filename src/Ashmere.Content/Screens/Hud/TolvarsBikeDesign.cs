/*
 * Builds the ability menu's entry for the bike: its name, the time left, the reward text and a
 * button to claim it. Build returns the node and hands out the controller component, which also
 * gets the view model's controller and the claim button.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The bike, for whoever has it, and the parcel on its rack.</summary>
internal static class TolvarsBikeDesign
{
    public static UiNode Build(out TolvarsBikeController item)
    {
        item = new TolvarsBikeController();
        // Kept in a variable because it is used twice, as a part of the content and as the
        // component's button.
        var claim = Localized(Button(""), "Shop.ButtonClaim").Named("ClaimBikeReward");
        var content = new UiNode("Bike")
        {
            ViewModel(out TolvarsBikeViewModel vm).Out(out var controller),
            new UiColumn { Spacing = 20 },
            Localized(Text("", Lettering.Heading with { Size = 62 }), "TolvarsBike.Name"),
            new UiNode("Time")
            {
                new UiShape { Corners = new Corners(24, 14), TakesInput = false },
                new UiRow { Padding = new Padding(30, 0, 30, 0), Spacing = 14 },
                // In its last days, before the minutes that warm the ground.
                Ground(Colors.Lantern).BindActive(() => vm.Warning),
                Ground(Colors.Ember).BindActive(() => vm.Critical),
                Icon(Icons.Timer, 44).BindActive(() => vm.None, negate: true),
                Text("", Lettering.Subheading).BindValue(() => vm.TimeLeft),
            }.Size(0, 84).BindColor(() => vm.TimerBackgroundColor),
            Text("", Lettering.Body with { Size = 34 }, Colors.Ink, wrap: true).BindValue(() => vm.RewardInText),
            claim.BindActive(() => vm.ShouldShowClaimButton),
        };
        (item.Controller, item.ClaimDailyRewardButton) = (controller, claim.Get<UiButton>()!);
        // The component has its controller and button before the menu entry is made from it.
        // MenuButton is used only after that, as nothing here assigns it.
        var ability = AbilityMenuDesign.Item(item, Icons.Bike, content);
        item.MenuButton.Owner.Name = "BikeButton";
        return ability;

        // Fill and Free let it cover the strip without taking a place in its row. Its corners must
        // match the strip's, 24 and 14, or the colour below shows at the edges.
        static UiNode Ground(Color color) => new UiNode("Ground") { new UiShape { Color = color, Corners = new Corners(24, 14), TakesInput = false } }.Fill().Free();
    }
}
