namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.Test;
using static Ashmere.Content.Kit;

/// <summary>How sections and products of the shop look.</summary>
public static class ShopShelves
{
    internal const float Width = 1000;

    private const float Gap = 23, CardWidth = (Width - 2 * Gap) / 3, CardHeight = 358, BannerHeight = 410;

    public static ShopAssetHolder Create() => new()
    {
        SectionTemplates = [new(ShopSectionStyle.Configurable, MemberPath.Build<ShopSectionViewModel, UiNode>(Section))],
        SectionButtonTemplates =
        [
            new(ShopSectionButtonStyle.Basic, MemberPath.Build<ShopProductViewModel, UiNode>(Product)),
            new(ShopSectionButtonStyle.Free, MemberPath.Build<ShopProductViewModel, UiNode>(Gift)),
            new(ShopSectionButtonStyle.Featured, MemberPath.Build<ShopProductViewModel, UiNode>(Banner)),
            new(ShopSectionButtonStyle.Header, MemberPath.Build<ShopProductViewModel, UiNode>(Fair)),
            new(ShopSectionButtonStyle.Info, MemberPath.Build<ShopProductViewModel, UiNode>(Notice)),
            new(ShopSectionButtonStyle.Loading, MemberPath.Build<ShopProductViewModel, UiNode>(Notice)),
        ],
    };

    private static UiNode Section(ShopSectionViewModel section)
    {
        var node = Column(34,
            Row(16,
                Text("", Lettering.Heading).BindValue(() => section.Title).Grow(),
                TimerChip("").BindValue(() => section.RemainingTimeText).BindActive(() => section.ShowSectionTimer)).Size(0, 54),
            Column(36).BindList(() => section.Rows, row => new UiNode("Row") { new UiRow { Spacing = Gap, Stretch = false } }
                .BindList(() => row.Products, product => new UiNode("Place") { new UiColumn() }.BindTemplate(() => product.ItemTemplate))));
        return node.Bind(new MviShopSectionIdentifier { FieldName = nameof(section.Id) }).Size(Width, 0);
    }

    private static UiNode Product(ShopProductViewModel product) => Card(product,
        new UiNode("Prices")
        {
            new UiColumn(),
            Price(product, ButtonKind.Third).BindActive(() => product.IsPaidInGame),
            Price(product, ButtonKind.Pay).BindActive(() => product.IsPaidInGame, negate: true),
        }.Size(0, 80).BindActive(() => product.ShowPriceButton),
        Tokens(product).BindActive(() => product.ShowPriceButton, negate: true)).TestId(UIElements.ShopPopup.Action.ShopItemBasic);

    private static UiNode Gift(ShopProductViewModel product) => Card(product, Price(product, ButtonKind.Main).Size(0, 80));

    private static UiNode Card(ShopProductViewModel product, params ReadOnlySpan<SceneObject> foot)
    {
        var art = new UiNode("Art")
        {
            new UiShape { Corners = new Corners(64, 10), TakesInput = false }.Out(out var ground),
            Shape(Colors.White, 74).Size(148, 148).Anchor(At.Middle, 0, -4).Out(out UiShape sun),
            new UiNode("Background") { new UiImage { Corners = new Corners(64, 10), TakesInput = false, Covers = true } }.Fill()
                .BindActive(() => product.ShowProductBackground).BindIcon(() => product.ProductBackgroundImage),
            new UiNode("Picture") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(216, 176).Anchor(At.Middle, 0, 0).BindIcon(() => product.ItemImage),
            // A single thing needs no picture of its own.
            new UiNode("Content") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(216, 176).Anchor(At.Middle, 0, 0)
                .BindActive(() => product.ShowsContentImage).BindImage(() => product.SingleContentImage),
            Icon(Icons.Cards, 44, Colors.Bone).Anchor(At.LowerRight, -14, 10).BindActive(() => product.ShowCardBundleVisualization),
        }.Top(190, 13, 13);
        art.Add(new ProductLook { Ground = ground, Sun = sun });
        art.Bind(() => product.Definition, (ProductLook look, ShopProduct row) => look.Product = row);
        var card = new UiNode("Product")
        {
            new UiShape { Color = Colors.White, Corners = new Corners(74, 26), Shadow = SmallShadow },
            new UiButton(),
            art,
            Row(8,
                Shrinking(Text("", Lettering.Label with { Size = 34 }), 18).BindKey(() => product.ItemName, "{0}").Grow(),
                Text("", Lettering.Number).BindValue(() => product.ContentAmount)).Top(44, 210, 20),
            new UiNode("Foot") { new UiColumn() }.Bottom(80, 16, 13).Out(out var floor),
            Limits(product, CardWidth + Gap),
        }.Size(CardWidth, CardHeight);
        foreach (var part in foot)
            floor.Add(part);
        return card.Tinted().BindClosed(() => product.IsHeldBack).BindClick("ItemClicked").LessonItem(() => product.ItemId);
    }

    private static UiNode Banner(ShopProductViewModel product)
    {
        var banner = new UiNode("Banner")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(100, 28), Shadow = SmallShadow },
            new UiButton(),
            DuskHills.Sky(BannerHeight - 40, 100),
            new UiNode("Background") { new UiImage { Corners = new Corners(100, 28), TakesInput = false, Covers = true } }.Fill(0, 0, 0, 28)
                .BindActive(() => product.ShowProductBackground).BindIcon(() => product.ProductBackgroundImage),
            // Nothing in it reaches into the round corners.
            new UiNode("Hills") { new UiMask() }.Fill(0, 0, 0, 28).Out(out var hills),
            new UiNode("Foot") { new UiShape { Color = DuskHills.Near, Corners = new Corners(0, 28), TakesInput = false } }.Bottom(64),
            new UiNode("Picture") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(440, 390).Anchor(At.LowerRight, -24, 8).BindIcon(() => product.ItemImage),
            Icon(Icons.Cards, 52, Colors.Bone).Anchor(At.LowerRight, -28, 22).BindActive(() => product.ShowCardBundleVisualization),
            Column(6,
                Shrinking(Text("", Lettering.Title with { Size = 80, LineHeight = 0.95f }, Colors.Bone, At.LowerLeft, wrap: true), 40).Size(0, 144)
                    .BindKey(() => product.ItemName, "{0}"),
                Shrinking(Text("", Lettering.Label with { Size = 34 }, Colors.Bone, At.UpperLeft, wrap: true), 24).Size(0, 76)
                    .BindKey(() => product.DescriptionKey, "{0}")).Span(At.LowerLeft, At.UpperRight, 44, 36, 480, 144),
            Row(20,
                new UiNode("Prices")
                {
                    new UiColumn(),
                    Price(product, ButtonKind.Pay, 100, 56).BindActive(() => product.ShowPriceButton),
                    Tokens(product, Colors.Bone).Size(300, 80).BindActive(() => product.ShowPriceButton, negate: true)
                },
                Struck(product)).Anchor(At.LowerLeft, 44, 28).Size(480, 104),
            new UiNode("Discount")
            {
                new UiShape { Color = Colors.Rot, Corners = new Corners(20, 14), TakesInput = false },
                new UiRow { Padding = new Padding(18, 0, 18, 0), Align = At.Middle },
                new SizeFitter { Width = true },
                Text("", Lettering.Heading, Colors.White).BindText("Shop.Discount", () => product.ItemDiscountPercentage),
            }.Size(0, 64).Anchor(At.UpperRight, -28, -34).BindActive(() => product.ShowPercentage),
            Limits(product, Width),
        }.Size(Width, BannerHeight);
        foreach (var part in (ReadOnlySpan<UiNode>)
            [
                .. DuskHills.Sun(158, 718, 210), DuskHills.Hill(DuskHills.Near, 88, 550, 102), DuskHills.Hill(DuskHills.Near, 508, 470, 88),
                DuskHills.Hill(DuskHills.Near, 928, 440, 100)
            ])
            hills.Add(part);
        return banner.BindClosed(() => product.IsHeldBack).BindClick("ItemClicked").LessonItem(() => product.ItemId).TestId(UIElements.ShopPopup.Action.ShopItemFeature);
    }

    /// <summary>Tells how many the player can still have, and for how long.</summary>
    private static UiNode Limits(ShopProductViewModel product, float width) => new UiNode("Limits")
    {
        new UiRow { Spacing = 8, Align = At.Middle },
        Chip("", dark: true).BindValue(() => product.AvailabilityCount).BindActive(() => product.ShowAvailabilityCount),
        Chip("", Icons.Timer, dark: true).BindValue(() => product.ShortAvailabilityTimer).BindActive(() => product.ShowTimer),
    }.Size(width, 48).Anchor(At.Top, At.Middle, 0, 0);

    /// <summary>Tells how long tokens are earned, how long they can be spent, and how many the player has.</summary>
    private static UiNode Fair(ShopProductViewModel product) => new UiNode("Fair")
    {
        new UiShape { Color = Colors.Ink, Corners = new Corners(60, 24), TakesInput = false },
        new UiRow { Padding = new Padding(44, 24, 32, 24), Spacing = 24, Align = At.Left },
        Column(6,
            Text("", Lettering.Heading, Colors.Lantern).BindValue(() => product.EventHookTimer).BindActive(() => product.ShowEventHookTimer),
            Text("", Lettering.Body, Colors.Mist, wrap: true).BindValue(() => product.EventTokenSources).BindActive(() => product.ShowEventHookTimer),
            Text("", Lettering.Heading, Colors.Lantern).BindValue(() => product.EventIsOverTitle).BindActive(() => product.ShowEventIsOver),
            Text("", Lettering.Body, Colors.Mist, wrap: true).BindValue(() => product.EventIsOverMessage)).Grow(),
        IconButton(Icons.Info, dark: true).BindClick("InfoButtonClicked").BindActive(() => product.CanOpenNewsArticle),
        Icon(Icons.FairToken, 72, Colors.Moss),
        Text("", Lettering.Title, Colors.Bone).BindValue(() => product.EventTokenAmount),
    }.Size(Width, 0);

    private static UiNode Notice(ShopProductViewModel product) => new UiNode("Notice")
    {
        new UiShape { Color = Colors.Sand, Corners = new Corners(60, 24), TakesInput = false },
        Text("", Lettering.Heading, Colors.Ash, At.Middle).Fill().BindKey(() => product.ItemName, "{0}"),
    }.Size(Width, 130);

    private static UiNode Price(ShopProductViewModel product, ButtonKind kind, float height = 80, float size = 40)
    {
        var button = Button("", kind, Icons.Coin);
        var sign = button.Find("Icon")!.Get<UiImage>()!;
        sign.Rect.Size = new(size * 1.05f, size * 1.05f);
        button.Find("Icon")!.BindImage(() => product.ItemCurrencyIcon).BindActive(() => product.HasCurrencyIcon);
        var label = button.Find("Label")!.Get<UiText>()!;
        label.FontSize = size;
        label.Owner.BindValue(() => product.ItemPrice);
        return button.Size(0, height).BindClick("ItemClicked");
    }

    private static UiNode Struck(ShopProductViewModel product) => new UiNode("OldPrice")
    {
        new UiRow { Align = At.Middle },
        Text("", Lettering.Heading, Colors.Bone).BindValue(() => product.ItemOldPrice),
        new UiNode("Line") { new UiShape { Color = Colors.Bone, TakesInput = false } }.Span(At.Left, At.Right, -6, -3, -6, -3).Free(),
    }.BindActive(() => product.ShowOldPrice);

    /// <summary>How many are still missing.</summary>
    private static UiNode Tokens(ShopProductViewModel product, Color? ink = null) => new UiNode("Tokens")
    {
        new UiColumn { Spacing = 6, Align = At.Middle },
        Text("", Lettering.Number, ink ?? Colors.Ash, At.Middle).BindValue(() => product.EventTokenPriceAmountProgress),
        Bar(0).BindActive(() => product.ShowEventTokenProgressbar)
            .Bind(() => product.EventTokenPricePercentageProgress, (Bar bar, float share) => bar.Share = MathF.Min(share, 1)),
    }.Size(0, 80);
}
