/*
 * Builds the free roam panel as a node tree and ties its texts, visibility and buttons to a view
 * model and a controller. Build creates the controller first, then the tree with its bindings, and
 * catches five buttons in out variables on the way. Those buttons can be handed to the controller
 * once the tree exists, and then controller and tree go together to AbilityMenuDesign.Item, whose
 * result is returned. The two Localized helpers make an empty text or button and let PopupDesign
 * give it the words for a text key.
 */
using Ashmere.UX;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

/// <summary>The panel of free roam beside its button.</summary>
internal static class FreeRoamLook
{
    public static UiNode Build()
    {
        // Stays null in this method. It gives the binding lambdas a typed name for the members
        // they bind, so reading a member from it directly here would throw.
        FreeRoamViewModel vm = null!;
        // The controller holds the same MviController that is added to the tree below, so replace
        // it in both places or in neither.
        var item = new FreeRoamController { _mviController = new MviController() };
        // Home follows IsFreeRoamActive and Start its negation, so one stands in for the other.
        // The two buttons with the same words split IsFreeRoamAutoMoveEnabled in the same way.
        UiNode content = new UiNode("FreeRoam")
        {
            item._mviController,
            new UiColumn { Spacing = 24 },
            new UiNode("Title")
            {
                new UiRow { Spacing = 16, Align = At.Middle },
                Localized("FreeRoam.Roaming", Lettering.Heading).Grow(),
                new UiNode("Time")
                {
                    new UiRow { Spacing = 12, Align = At.Middle },
                    Text("", Lettering.Number with { Size = 56 }, Color.Hex("#A34A10")).BindValue(() => vm.CurrentFreeRoamTimeLeft),
                }.BindActive(() => vm.IsFreeRoamActive),
            },
            Text("", Lettering.Body, wrap: true).BindValue(() => vm.Description),
            new UiNode("AutoMove")
            {
                new UiColumn(),
                Localized("FreeRoam.KeepWalking", ButtonKind.Second, Icons.Check).BindActive(() => vm.IsFreeRoamAutoMoveEnabled).Out(out UiButton on),
                Localized("FreeRoam.KeepWalking", ButtonKind.Third, Icons.Steps).BindActive(() => vm.IsFreeRoamAutoMoveEnabled, negate: true).Out(out UiButton off),
            }.BindActive(() => vm.IsFreeRoamMovementAllowed),
            new UiNode("Again") { new UiColumn(), Localized("FreeRoam.AnotherTea", ButtonKind.Main, null).Out(out UiButton again) }.BindActive(() => vm.IsGracePeriod),
            new UiNode("Home") { new UiColumn(), Localized("FreeRoam.GoHome", ButtonKind.Third, Icons.Safehouse).Out(out UiButton home) }.BindActive(() => vm.IsFreeRoamActive),
            new UiNode("Start") { new UiColumn(), Localized("FreeRoam.Start", ButtonKind.Main, Icons.Steps).Out(out UiButton start) }.BindActive(() => vm.IsFreeRoamActive, negate: true),
            new UiNode("Fuel")
            {
                new UiRow { Spacing = 12, Align = At.Middle },
                Localized("FreeRoamFuel.Name", Lettering.Small).Grow(),
                Text("", Lettering.Number).BindValue(() => vm.FreeRoamFuel),
            },
        };
        (item.FreeRoamButton, item.FreeRoamAgainButton, item.FreeRoamCancelButton) = (start, again, home);
        (item.FreeRoamAutomoveOnButton, item.FreeRoamAutomoveOffButton) = (on, off);
        return AbilityMenuDesign.Item(item, Icons.Steps, content);
    }

    private static UiNode Localized(string text, Lettering lettering) => PopupDesign.Localized(Text("", lettering), text);

    private static UiNode Localized(string text, ButtonKind kind, VectorIcon? icon) => PopupDesign.Localized(Button("", kind, icon), text);
}
