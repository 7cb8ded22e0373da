namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class BaitRewardsPopupDesign : PopupDesign<BaitRewardsPopup>
{
    /// <summary>The rows stop below the name and the cross, and leave a bubble room above them.</summary>
    private const float Head = 676, Least = 190;

    private static readonly Color s_reached = Color.Hex("#FFE6B0");

    protected override BaitRewardsPopup Design(UiNode canvas)
    {
        var page = new UiNode("Page")
        {
            ViewModel(out BaitRewardsViewModel vm).Out(out var controller),
            BaitStages.Queue(out var bells),
            Scroll(new UiNode("Content")
            {
                new UiColumn(),
                new UiNode("Head").Size(0, Head - Least),
                new UiNode("Sheet")
                {
                    SheetGround(),
                    new UiColumn { Padding = new Padding(PageMargin, 26, PageMargin, PageMargin) },
                    new UiNode("Titles")
                    {
                        Localized(Text("", Lettering.Label with { Size = 34 }, Colors.Ash), "BaitRewardsPopup.Wave").Size(140, 40).Anchor(At.Left, 30),
                        Localized(Text("", Lettering.Label with { Size = 34 }, Colors.Ash), "BaitRewardsPopup.Points").Size(300, 40).Anchor(At.Left, 176),
                    }.Size(0, 52),
                    new UiNode("Rows") { new UiShape { Color = Colors.White, Corners = new Corners(60, 20) }, new UiColumn() }.BindList(() => vm.Rows, Row),
                },
            }).Fill(0, Least, 0, 0),
            Shrinking(Text("", Lettering.Display with { Size = 104 }, Colors.Bone), 60).Span(new(0, 1), At.UpperRight, 44, 40, 180, -176).BindKey(() => vm.BaitItemId, "{0}.Name"),
            IconButton(Icons.Close).Named("CloseButton").Anchor(At.UpperRight, At.UpperRight, -44, -44).BindClick("Close"),
            Chances(vm).Out(out var tip),
        }.Fill();
        canvas.Add(page);
        return new BaitRewardsPopup { SortOnTopDepth = true, Controller = controller, Tooltip = tip.Get<TooltipObject>()!, Bells = bells };
    }

    protected override void Preview(BaitRewardsPopup popup) => popup.Init(PreviewGame.Current.Player.Player, "Normal", "BaitNormal", null);

    private static UiNode Row(BaitRewardRow row) => new UiNode("Row")
    {
        new UiHitArea(),
        new UiButton(),
        new UiNode("Reached") { new UiShape { Color = s_reached, TakesInput = false } }.Fill().Free().BindActive(() => row.IsReached),
        new UiRow { Padding = new Padding(32, 0, 44, 0), Spacing = 36 },
        new UiNode("Wave")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(39, 14), TakesInput = false },
            Text("", Lettering.Heading with { Size = 48 }, Colors.Bone, At.Middle).Fill().BindValue(() => row.Wave).BindColor(() => row.IsReached, Colors.Ink, Colors.Bone),
        }.Size(78, 82).BindColor(() => row.IsReached, Colors.Lantern, Colors.Ink),
        Text("", Lettering.Title with { Size = 60 }).Grow().BindValue(() => row.ScoreText),
        Kit.Row(12, Icon(Icons.Cards, 46), Text("", Lettering.Number with { Size = 46 }).Size(174, 50).BindValue(() => row.CardAmountText)),
        Shape(Colors.Sand).Bottom(2).Free(),
    }.Size(0, 124).BindClick("ShowDropRates");

    /// <summary>Points at the cards of the row that was tapped.</summary>
    private static UiNode Chances(BaitRewardsViewModel vm)
    {
        var tip = new UiNode("Chances")
        {
            new UiShape { Color = Colors.Ink, Corners = 36, Shadow = LargeShadow },
            new UiRow { Padding = new Padding(20, 0, 20, 0), Align = At.Middle, Spacing = 26 },
            Pointer(34).Anchor(At.LowerRight, At.Middle, -120, 2).Free(),
            Chance(0).BindValue(() => vm.DropRates.CommonChanceText),
            Chance(1).BindValue(() => vm.DropRates.RareChanceText),
            Chance(2).BindValue(() => vm.DropRates.EpicChanceText),
            Chance(3).BindValue(() => vm.DropRates.LegendaryChanceText),
        }.Size(790, 184).Anchor(At.Right, At.LowerRight, -PageMargin, 0);
        tip.Add(new TooltipObject());
        tip.Active = false;
        return tip;
    }

    private static UiNode Chance(int rarity)
    {
        var colors = RarityColors.Of(rarity);
        var stone = new UiNode("Stone")
        {
            new UiShape { Color = colors.Top, LowerColor = colors.Bottom, Corners = new Corners(33, 13), Border = 5, BorderColor = colors.Frame },
            new UiRow { Padding = new Padding(0, 0, 0, 13), Spacing = 3, Align = At.Bottom },
        }.Size(66, 86);
        for (var i = 0; i <= rarity; i++)
            stone.Add(Shape(Colors.Ink, new Corners(5, 2)).Size(9, 12));
        return Kit.Row(10, stone, Text("", Lettering.Heading with { Size = 50 }, Colors.Bone));
    }
}
