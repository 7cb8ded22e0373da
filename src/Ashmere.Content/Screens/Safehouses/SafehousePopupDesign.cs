namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class SafehousePopupDesign : PopupDesign<SafehousePopup>
{
    private const float RowHeight = 110;

    private static readonly Color s_own = Color.Hex("#D5ECE2"), s_safe = Color.Hex("#CFE7DC");

    protected override SafehousePopup Design(UiNode canvas)
    {
        var popup = new SafehousePopup { UserColor = s_own, NonUserColor = Colors.White, ShowListScrollPosPerContributor = RowHeight, ShowListMaxScrollPos = 8 * RowHeight };
        var sheet = Sheet();
        (sheet.Get<UiColumn>()!.Padding, sheet.Get<UiColumn>()!.Spacing) = (default, 0);
        sheet.Add(ViewModel(out SafehouseViewModel vm).Out(out var controller));
        sheet.Add(House(popup, vm).Out(out var house));
        sheet.Add(new UiNode("Contributors")
        {
            new UiShape { Color = Colors.White, Corners = new Corners(36, 0) },
            new UiColumn { Padding = new Padding(0, 10, 0, 30) },
        }.BindActive(() => vm.HasContributors).With(Column().BindList(() => vm.TopContributors, Ranked)));
        canvas.Add(Shelf(sheet).Out(out ShelfBehaviour shelf));
        // The list begins below the edge of the screen.
        shelf.Get<RoomFor>()!.Content = house.Rect();
        (popup.BottomShelf, popup.Controller) = (shelf, controller);
        return popup;
    }

    protected override void Preview(SafehousePopup popup)
    {
        var game = PreviewGame.Current;
        popup.Initialize(
            new SafehouseModel { Id = "1", ItemId = "SafehouseHeroToken", OwnerId = "", Level = 4, RescueeCountAtCurrentLevel = 9, EvacuationStartedTime = game.Pipeline.Time },
            default, game.Player.Player, null, game.Guilds, game.PlayerInfo, game.Pipeline);
    }

    private static UiNode House(SafehousePopup popup, SafehouseViewModel vm)
    {
        var house = new UiNode("House")
        {
            new UiColumn { Padding = new Padding(SheetMargin, SheetMargin, SheetMargin, 48), Spacing = 0 },
            Row(20,
                Column(2,
                    Localized(Text("", Lettering.Title), "SafehousePopup.Title"),
                    Text("", Lettering.Subheading, Colors.Ash).BindValue(() => vm.Level)).Grow(),
                Chip("", Icons.Shield).BindColor(() => vm.UnderThreat, Colors.Lantern, s_safe).BindValue(() => vm.EvacuationTimer),
                IconButton(Icons.Close).Named("CloseButton").BindClick("Close")),
            new UiNode("Gap").Size(0, 26),
            new UiNode("Growth")
            {
                new UiColumn { Spacing = 12 },
                Text("", Lettering.Subheading).BindValue(() => vm.Population),
                Bar(0, 0, height: 32).Bind(() => vm.PopulationSlider, (Bar bar, float share) => bar.Share = share)
                    .Bind(() => vm.PopulationGain, (Bar bar, float share) => bar.Gain = share),
                Text("", Lettering.Body with { Size = 28 }, Colors.Ash, wrap: true).BindValue(() => vm.DefenceTimerResetWarning),
            }.BindActive(() => vm.IsAtMaxLevel, negate: true),
            Localized(Text("", Lettering.Subheading), "Level.Highest").BindActive(() => vm.IsAtMaxLevel),
            new UiNode("Thanks")
            {
                new UiNode("Plate")
                {
                    new UiShape { Color = Colors.Ink, Corners = new Corners(48, 20), TakesInput = false },
                    Picture(null).Size(190, 190).Anchor(At.Left, 4, 16).BindImage(() => vm.RewardIcon),
                    new UiNode("Words")
                    {
                        new UiColumn { Align = At.Left },
                        Shrinking(Text("", Lettering.Heading with { Size = 56 }, Colors.Lantern), 34).Size(0, 62).BindValue(() => vm.CardRewards),
                        Text("", Lettering.Body, Colors.Mist).Size(0, 42).BindValue(() => vm.ChanceOfRarity).BindActive(() => vm.IsRarityByChance),
                    }.Fill(220, 0, 136, 0),
                    IconButton(Icons.Info, dark: true).Named("RewardsButton").Anchor(At.Right, At.Right, -28).BindClick("SeeRewards")
                        .BindActive(() => vm.CanDropCards).Out(out UiShape info),
                }.Bottom(140),
            }.Size(0, 176),
            new UiNode("People")
            {
                new UiRow { Padding = new Padding(0, 28, 0, 0), Spacing = 16 },
                People().BindList(() => vm.TopContributorOnly, Person).BindActive(() => vm.HasContributors),
                People().BindList(() => vm.FounderContributor, Person).BindActive(() => vm.IsFounderApart),
                People().BindList(() => vm.YourPositionContributor, You).BindActive(() => vm.IsYourPositionApart),
                new UiNode("Arrows")
                {
                    IconButton(Icons.Down, size: 72).Named("ShowListButton").Does(popup.OnShowListPressed).Anchor(At.Middle).Out(out var show),
                    IconButton(Icons.Up, size: 72).Named("HideListButton").Does(popup.OnHideListPressed).Anchor(At.Middle).Out(out var hide),
                }.Size(72, 100).BindActive(() => vm.HasContributors),
            }.Size(0, 128),
            new UiNode("Action")
            {
                Button("", large: true).Fill(0, 50, 0, 0).Named("LeaveButton").LessonTarget(HighlightTarget.LeaveRescueesButton).BindValue(() => vm.DropOff)
                    .BindClick("LeaveRescuees").BindInteractable(() => vm.IsDropOffActive).BindActive(() => vm.CanLeave),
                Localized(Button("", ButtonKind.Pay, costIcon: Icons.Gem, cost: "0", large: true), "Safehouse.UpgradeWithHardCurrency").Fill(0, 50, 0, 0)
                    .Named("BuyButton").BindClick("LeaveRescuees")
                    .BindInteractable(() => vm.IsDropOffActive).BindActive(() => vm.CanBuy).Out(out var buy),
                Chip("", dark: true).Anchor(At.UpperRight, At.UpperRight, -28, -24).Fit(height: false).BindValue(() => vm.SurvivorAmount),
            }.Size(0, 178).BindActive(() => vm.HasAction),
        };
        // On ink itself.
        info.Color = Colors.Slate;
        buy.Find("Cost")!.BindValue(() => vm.HCNeededForUpgrade);
        (popup.ShowListButton, popup.HideListButton) = (show, hide);
        return house;
    }

    private static UiNode People() => new UiNode("Places") { new UiRow() }.Grow();

    private static UiNode Person(SafehouseViewModel.Contributor person) => Person(
        person, Text("", Lettering.Heading with { Size = 36 }).BindValue(() => person.Name),
        Text("", Lettering.Number with { Size = 28 }, Colors.Ash).BindValue(() => person.MemberType));

    /// <summary>The player knows his name, but not how he does.</summary>
    private static UiNode You(SafehouseViewModel.Contributor person) => Person(
        person, Text("", Lettering.Heading with { Size = 36 }).BindValue(() => person.Rank),
        Localized(Text("", Lettering.Number with { Size = 28 }, Colors.Ash), "SafehousePopup.You"));

    private static UiNode Person(SafehouseViewModel.Contributor person, UiNode name, UiNode role) => new UiNode("Person")
    {
        new UiHitArea(),
        new UiButton(),
        new UiRow { Spacing = 14 },
        Avatar(null, 1, 92).BindPortrait(() => person.Portrait),
        Column(2, Shrinking(name.Size(0, 40), 22), role, Row(4, Icon(Icons.Survivor, 30), Text("", Lettering.Heading with { Size = 32 }).BindValue(() => person.Amount))).Grow(),
    }.Size(0, 100).Grow().BindClick("ContributorClick");

    private static UiNode Ranked(SafehouseViewModel.Contributor person) => new UiNode("Contributor")
    {
        new UiShape { Color = Colors.White },
        new UiButton(),
        new UiRow { Padding = new Padding(40, 0, 40, 0), Spacing = 20 },
        Text("", Lettering.Heading with { Size = 38 }, Colors.Ash).Size(70, 44).BindValue(() => person.Rank),
        Avatar(null, 1, 76).BindPortrait(() => person.Portrait),
        Column(0,
            Shrinking(Text("", Lettering.Heading with { Size = 38 }).Size(0, 42), 24).BindValue(() => person.Name),
            Text("", Lettering.Number with { Size = 30 }, Colors.Ash).BindValue(() => person.MemberType)).Grow(),
        Icon(Icons.Survivor, 40),
        Text("", Lettering.Heading with { Size = 42 }).Size(80, 46).BindValue(() => person.Amount),
        Shape(Colors.Sand).Bottom(2).Free(),
    }.Size(0, RowHeight).BindColor(() => person.IsUser).BindClick("ContributorClick");
}
