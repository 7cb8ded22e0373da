/*
 * Builds the two places where free roam shows itself, both served by one FreeRoamController. Build
 * makes that controller and the entry in the ability menu with its timer, switch, buttons and
 * supply of tea. Footer takes the same controller and makes the strip along the lower edge. Build
 * therefore has to run first. Both bind what they show to a FreeRoamViewModel, and each gives the
 * controller of its view model to the item, as Controller and as Footer.
 */
namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The way into free roam and out again, and the strip that tells that one is there.</summary>
internal static class FreeRoamDesign
{
    public static UiNode Build(out FreeRoamController item)
    {
        // Made before the tree, because the switches and buttons below take its methods as their
        // handlers.
        item = new FreeRoamController();
        // The view model decides which buttons share the last row. Before free roam only the start
        // button stands beside the tea. While it is active the way home takes its place, and in
        // the grace period the button for another tea joins in, with the same handler as the
        // start. The two switches are bound to one flag, once negated, so exactly one of them
        // shows. The whole line about walking on goes away when movement isn't allowed.
        var content = new UiNode("FreeRoam")
        {
            ViewModel(out FreeRoamViewModel vm).Out(out var controller),
            new UiColumn { Spacing = 20 },
            Row(12,
                Text("", Lettering.Heading with { Size = 62 }).BindValue(() => vm.TimerTitle).Grow(),
                Row(10,
                    Text("", Lettering.Heading with { Size = 62 }, Colors.EmberFoot).BindValue(() => vm.CurrentFreeRoamTimeLeft),
                    Text("", Lettering.Label, Colors.Ash).BindValue(() => vm.TimerDescription)).BindActive(() => vm.IsFreeRoamActive)),
            Text("", Lettering.Body with { Size = 34 }, Colors.Ink, wrap: true).BindValue(() => vm.Description),
            new UiNode("KeepWalking")
            {
                new UiShape { Color = Colors.White, Corners = new Corners(24, 14), TakesInput = false },
                new UiRow { Padding = new Padding(30, 0, 24, 0) },
                Localized(Text("", Lettering.Subheading), "FreeRoam.KeepWalking").Grow(),
                Row(0,
                    Switch(on: true).Does(item.OnFreeRoamAutoMoveOnClick).BindActive(() => vm.IsFreeRoamAutoMoveEnabled),
                    Switch(on: false).Does(item.OnFreeRoamAutoMoveOffClick)
                        .BindActive(() => vm.IsFreeRoamAutoMoveEnabled, negate: true)).LessonTarget(HighlightTarget.FreeRoamAutoMoveButton),
            }.Size(0, 100).BindActive(() => vm.IsFreeRoamMovementAllowed),
            Row(20,
                Localized(Button(""), "FreeRoam.Start").Named("FreeRoamButton").LessonTarget(HighlightTarget.StartFreeRoamButton).Does(item.OnFreeRoamClick)
                    .Grow().BindActive(() => vm.IsFreeRoamActive, negate: true),
                Localized(Button("", ButtonKind.Pay), "FreeRoam.AnotherTea").LessonTarget(HighlightTarget.FreeRoamAgainButton).Does(item.OnFreeRoamClick).Grow()
                    .BindActive(() => vm.IsGracePeriod),
                Localized(Button("", ButtonKind.Third, Icons.Safehouse), "FreeRoam.GoHome").Named("FreeRoamCancelButton")
                    .LessonTarget(HighlightTarget.FreeRoamCancelButton).Does(item.OnFreeRoamCancelClick).Grow().BindActive(() => vm.IsFreeRoamActive),
                new UiNode("Tea")
                {
                    new UiShape { Color = Colors.Sand, Corners = new Corners(24, 14), TakesInput = false },
                    new UiRow { Padding = new Padding(16, 0, 24, 0), Spacing = 10, Align = At.Middle },
                    Picture(null).Size(84, 92).BindImage(() => vm.FuelPicture),
                    Text("", Lettering.Label, wrap: true).Grow().BindText("MapEncounterPopup.YouHave", () => vm.FreeRoamFuel),
                }.Size(240, 112)),
        };
        item.Controller = controller;
        // Build itself doesn't set ScalingButton, so it is touched only after Item has been given
        // the controller and the content. The lesson's target is that button, not the content.
        var ability = AbilityMenuDesign.Item(item, Icons.Steps, content);
        item.ScalingButton.LessonTarget(HighlightTarget.FreeRoamButton);
        return ability;
    }

    /// <summary>
    /// Expects the item that Build made, and changes it by setting its Footer.
    /// </summary>
    public static UiNode Footer(FreeRoamController item)
    {
        // Chosen once, when the strip is built: players on a desktop read a hint of their own.
        var hint = World.Current.Use<AndroidBridge>().Activity is DesktopActivity ? "MapHUD.DesktopHint.Title" : "FreeRoam.Hint";
        // The root only fills the screen so that the strip can dock at its lower edge. The strip
        // starts hidden and shows while free roam is active. If movement is allowed, it is Lantern
        // and carries the hint; if not, it turns Shallows and the hint goes, so colour and hint
        // always change together.
        var root = new UiNode("FreeRoamFooter")
        {
            ViewModel(out FreeRoamViewModel vm).Out(out var controller),
            new UiNode("Strip")
            {
                new UiShape { Color = Colors.Lantern, TakesInput = false },
                new FreeFoot(),
                new UiRow { Padding = new Padding(38, 0, 32, 0), Spacing = 18 },
                Icon(Icons.Steps, 44),
                Text("", Lettering.Subheading).BindValue(() => vm.TimerTitle).Grow(),
                Localized(Text("", Lettering.Subheading), hint).BindActive(() => vm.IsFreeRoamMovementAllowed),
            }.Bottom(76, 184).BindActive(() => vm.IsFreeRoamActive).Hidden()
                .Bind(() => vm.IsFreeRoamMovementAllowed, (UiShape strip, bool walks) => strip.Color = walks ? Colors.Lantern : Colors.Shallows),
        }.Fill();
        item.Footer = controller;
        return root;
    }

    /// <summary>Two of them take turns, since what they show is the game's to say.</summary>
    private static UiNode Switch(bool on) => new UiNode("Switch")
    {
        new UiShape { Color = on ? Colors.Mere : Colors.Line, Corners = new Corners(20, 12) },
        new UiButton(),
        Shape(Colors.White, new Corners(16, 8), shadow: SmallShadow).Size(48, 48).Anchor(on ? At.Right : At.Left, on ? -6 : 6),
    }.Size(112, 60);
}
