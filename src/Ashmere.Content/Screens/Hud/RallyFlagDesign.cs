/*
 * Builds the ability menu's entry for the guild's rally flags, and the header shown while a return
 * is possible. Build makes the HUD component and the view model, fills the entry with a list in
 * which Flare draws one card per flag, and adds what Header returns. Both the entry's node and the
 * HUD component go back to the caller. Texts, portraits and visibility are bound to the view model
 * through lambdas, while the HUD component gets direct references to the header's parts.
 */
namespace Ashmere.Content.Screens;

using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The way to the guild's flares. Whoever stands at one sees in the same place where he is, and gets home from there.</summary>
internal static class RallyFlagDesign
{
    /// <summary>
    /// Height is also a unit of width. The strip is 860 - 88 - 14 = 758 wide, which leaves a gap of
    /// 14 and a square of 88 for the home button. Inside it, Info starts at 88, after the icon, and
    /// is 860 - 176 - 56 = 628 wide, so it ends at 716 and keeps 42 free on the right.
    /// </summary>
    private const float Height = 88, Width = 860;

    public static UiNode Build(out RallyFlagHUD item)
    {
        item = new RallyFlagHUD();
        // The view model is needed first, because the lambdas below capture it. Its controller can
        // join the tree only once the entry exists.
        var controller = ViewModel(out RallyFlagsViewModel vm);
        var ability = AbilityMenuDesign.Item(item, Icons.Rally, Column(18,
            Localized(Text("", Lettering.Heading with { Size = 62 }), "Feature.RallyFlag.Name"),
            Column(14).BindList(() => vm.GuildRallyFlags, Flare)));
        ability.Add(controller);
        // Nothing here assigns MenuButton, so it is touched only after AbilityMenuDesign.Item has
        // had the component. Keep that order.
        item.MenuButton.Owner.Name = "FlaresButton";
        item.MenuButton.Owner.BindActive(() => vm.IsRallyPointsMenuButtonVisible);
        item.MenuButton.Owner.AddChild(Badge(gain: true).BindValue(() => vm.RallyFlagAmount));
        // Free takes the header out of the entry's layout; it is placed by its own anchor instead.
        ability.Add(Header(item, vm).Free());
        item.MVIController = controller;
        return ability;
    }

    private static UiNode Header(RallyFlagHUD item, RallyFlagsViewModel vm)
    {
        var home = IconButton(Icons.Safehouse, dark: true).Named("LeaveFlare").BindActive(() => vm.IsReturnButtonVisible);
        var header = new UiNode("RallyPoint")
        {
            new UiRow { Spacing = 14 },
            new UiNode("Header")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(28, 12), Shadow = SmallShadow },
                new UiButton().Out(out var toggle),
                new UiMask(),
                Icon(Icons.Rally, 52, Inks.Ember).Anchor(At.Left, At.Middle, Height / 2),
                new UiNode("Info")
                {
                    new UiGroup().Out(out var info),
                    new UiRow { Spacing = 18, Align = At.Left },
                    Avatar(null, 1, 66).BindPortrait(() => vm.CurrentRallyFlagOwnerPortrait),
                    Column(0,
                        Shrinking(Text("", Lettering.Subheading, Colors.Bone), 24).BindValue(() => vm.CurrentRallyFlagName),
                        Text("", Lettering.Label, Colors.Mist).BindValue(() => vm.CurrentRallyFlagOwnerName)).Grow(),
                    Column(0,
                        Text("", Lettering.Number, Colors.Lantern, At.Right).BindValue(() => vm.CurrentRallyFlagTimeLeft),
                        Text("", Lettering.Label, Colors.Shallows, At.Right).BindValue(() => vm.CurrentFreeRoamTimeLeft).BindActive(() => vm.IsFreeRoaming)),
                }.Size(Width - 2 * Height - 56, Height).Anchor(At.Left, At.Left, Height),
            }.Size(Width - Height - 14, Height).Out(out var root),
            home,
        }.Size(Width, Height).Anchor(At.UpperLeft).BindActive(() => vm.IsReturnButtonVisible);
        (item.RallyPointHUD, item.HeaderRoot, item.HeaderInfoGroup, item.HeaderButton) = (header, root.Rect(), info, toggle);
        (item.ExitButton, item.HeaderMinimized) = (home.Get<UiButton>()!, Height);
        // HeaderMinimized is Height, 88, just the part of the strip to the left of Info, with the
        // icon centred in it at 44.
        return header;
    }

    /// <summary>
    /// The cooldown text and the travel button hang on the same flag, one of them negated, so one
    /// takes the other's place. The click is bound by name, and the compiler won't notice if
    /// "TravelToLocation" is renamed elsewhere.
    /// </summary>
    private static UiNode Flare(GuildRallyFlagView flag) => new UiNode("Flare")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(34, 14), TakesInput = false },
        new UiRow { Padding = new Padding(18, 12, 18, 12), Spacing = 18 },
        Avatar(null, 1, 84).BindPortrait(() => flag.Portrait),
        Column(0,
            Shrinking(Text("", Lettering.Subheading), 26).BindValue(() => flag.LocationName),
            Row(16,
                Text("", Lettering.Label, Colors.Ash).BindValue(() => flag.VisitorCount),
                Text("", Lettering.Label, Colors.EmberFoot).BindValue(() => flag.TimeLeft)),
            Text("", Lettering.Label, Colors.Ash).BindText("RallyFlag.Menu.Cooldown", () => flag.FlareSocialCooldownTimeLeftFormatted)
                .BindActive(() => flag.IsFlareSocialCooldownActive)).Grow(),
        Localized(SmallButton(""), "RallyFlag.Menu.Travel").Named("TravelButton").BindClick("TravelToLocation").BindActive(() => flag.IsFlareSocialCooldownActive, negate: true),
    }.Fit(width: false);
}
