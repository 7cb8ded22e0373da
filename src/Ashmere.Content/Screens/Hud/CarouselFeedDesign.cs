namespace Ashmere.Content.Screens;

using Ashmere.Map;
using static Ashmere.Content.Kit;

/// <summary>What is new, at the map's right edge: a stone for each kind, with a panel that slides out below it.</summary>
internal static class CarouselFeedDesign
{
    private const float Size = 88, Spacing = 22, Width = 1032, MostDots = 12;

    /// <summary>Of a panel. Below it stand the dots and the bar at the map's foot.</summary>
    private const float MostHeight = 1320;

    /// <summary>That of the sky in pictures.</summary>
    private static readonly Color s_night = Color.Hex("#14303E");

    public static UiNode Build(out AshCarouselFeedController feed)
    {
        var controller = new CarouselFeedController { ButtonSize = new(Size), DotColor = Colors.Bone };
        var dots = new UiNode("Dots") { new UiRow { Spacing = 16, Align = At.Middle } }.Size(Width, 36).Anchor(At.Middle);
        for (var i = 0; i < MostDots; i++)
        {
            dots.Add(Shape(Colors.Bone, new Corners(15, 6)).Size(30, 36).Out(out var dot));
            controller.Dots.Add(dot.Get<UiShape>()!);
        }

        var node = new UiNode("CarouselFeed")
        {
            new UiGroup().Out(out var root),
            PopupDesign.ViewModel(out CarouselFeedViewModel vm).Out(out var bindings),
            new UiNode("Backdrop")
            {
                new UiGroup().Out(out var backdrop),
                new UiButton { Clicked = { controller.CloseCategories } },
                Shape(Colors.Ink.WithAlpha(0.68f)).Fill(),
            }.Fill(),
            new UiNode("Column") { new UiColumn { Spacing = Spacing, Stretch = false }.Out(out var column) }.Size(Size, 0).Anchor(At.UpperRight, -HudMargin, -236).Fit(width: false)
                .BindList(() => vm.Categories, Category),
            dots,
            new UiNode("Knob") { new UiShape { Color = Color.Clear, Corners = new Corners(24, 14), Ring = 8, RingColor = Colors.Lantern, TakesInput = false } }
                .Size(Size, Size).Anchor(At.UpperRight, At.Middle).Out(out var knob),
        }.Fill().Beyond(Yielding.AtTop);
        (controller.MviControl, controller.Background, controller.Column, controller.DotIndicatorPanel, controller.SelectionKnob) = (bindings, backdrop, column, dots, knob);
        node.Add(controller);
        feed = node.Add(new AshCarouselFeedController
        {
            Controller = controller,
            RootCanvasGroup = root,
            ItemTemplates =
            [
                new(AshFeedCategoryType.News, MemberPath.Build<CarouselFeedItemViewModel, UiNode>(NewsButton), MemberPath.Build<CarouselFeedItemViewModel, UiNode>(News)),
                new(AshFeedCategoryType.Promos, MemberPath.Build<CarouselFeedItemViewModel, UiNode>(OfferButton), MemberPath.Build<CarouselFeedItemViewModel, UiNode>(Offer)),
                new(AshFeedCategoryType.Quests, MemberPath.Build<CarouselFeedItemViewModel, UiNode>(QuestsButton), null),
                new(AshFeedCategoryType.Storyline, MemberPath.Build<CarouselFeedItemViewModel, UiNode>(StoryButton), null),
                new(AshFeedCategoryType.Support, MemberPath.Build<CarouselFeedItemViewModel, UiNode>(SupportButton), MemberPath.Build<CarouselFeedItemViewModel, UiNode>(Support)),
            ],
        });
        return node;
    }

    private static UiNode Category(CarouselFeedCategoryViewModel category)
    {
        var items = new UiNode("Items").Fill();
        var row = new UiNode("Row") { new UiHitArea(), items.BindList(() => category.Items, Item) }.Size(Size + Spacing, Size).Anchor(At.Right);
        var panels = new UiNode("Panels").Size(Width, 0).Anchor(At.UpperRight);
        var node = new UiNode("Category") { row, panels.BindList(() => category.Items, Panel) }.Size(Size, Size);
        node.Add(new CarouselFeedCategory
        {
            LoopScroll = row.Add(new LoopScrollRect
            {
                Content = items.Rect(), Spacing = Spacing, Pivot = LoopScrollRectPivot.Right, VelocitySlowDown = 0.75f, MinimumVelocity = 2
            }),
            Panels = panels,
        });
        return node.BindActive(() => category.IsCategoryVisible)
            .Bind(() => category.Definition, (CarouselFeedCategory part, CarouselFeedCategoryViewModel shown) => part.FeedCategoryViewModel = shown);
    }

    private static UiNode Item(CarouselFeedItemViewModel item)
    {
        var arrow = Pointer(36).Anchor(At.Bottom, At.Middle, 0, -28).BindColor(() => item.HasPicture, s_night, Colors.Bone);
        var node = new UiNode("Item") { arrow, new UiNode("Button").Fill().BindTemplate(() => item.Button) }.Size(Size, Size).Anchor(At.Middle);
        node.Add(new CarouselFeedItem { Arrow = arrow.Get<UiShape>()! });
        return node.Bind(() => item.Definition, (CarouselFeedItem part, CarouselFeedItemViewModel shown) => part.FeedItemViewModel = shown);
    }

    private static UiNode Panel(CarouselFeedItemViewModel item) => new UiNode("Place")
    {
        new UiNode("Panel")
        {
            new UiGroup(),
            new UiShape { Color = Colors.Bone, Corners = 36, Shadow = LargeShadow },
            new UiColumn(),
            new SizeFitter { Height = true, Most = MostHeight },
        }.Size(Width, 0).Anchor(At.UpperRight).BindTemplate(() => item.Content).Hidden(),
    }.Fill();

    private static UiNode NewsButton(CarouselFeedItemViewModel item) => new UiNode("News")
    {
        new UiShape
        {
            Color = RarityColors.Of(0).Top, LowerColor = RarityColors.Of(0).Bottom, Corners = new Corners(24, 14), Ring = 5, RingColor = Colors.Bone,
            Shadow = SmallShadow
        },
        new UiButton(),
        new UiNode("Picture") { new UiImage { Corners = new Corners(24, 14), TakesInput = false, Covers = true } }.Fill().BindImage(() => item.News!.ThumbnailImage),
        Badge("1").BindActive(() => item.News!.IsSeen, negate: true),
    }.Fill().BindClick("ItemClicked");

    private static UiNode OfferButton(CarouselFeedItemViewModel item) =>
        IconButton(Icons.Tag).With(Badge("1").BindActive(() => item.ShopPromo!.IsSeen, negate: true)).Named("Offer").BindClick("ItemClicked");

    private static UiNode QuestsButton(CarouselFeedItemViewModel item) => IconButton(Icons.Quests)
        .With(Badge(gain: true).BindActive(() => item.Quests.HasClaimableQuests).BindValue(() => item.Quests.QuestNumberText)).Named("questsandbattlepass")
        .BindClick("ItemClicked");

    /// <summary>What to do next, beside the same sign that stands at its place on the map, in the colour of its difficulty.</summary>
    private static UiNode StoryButton(CarouselFeedItemViewModel item)
    {
        var button = IconButton(Icons.Story).Named("storyline");
        button.Find("Icon")!.Active = false;
        button.AddChild(new UiNode("Goal")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.9f), Corners = new Corners(20, 10) },
            new UiRow { Padding = new Padding(22, 0, 22, 4), Spacing = 14, Align = At.Middle },
            PopupDesign.Localized(Text("", Lettering.Label with { Size = 32 }, Colors.Lantern), "Storyline.Next"),
            Text("", Lettering.Label with { Size = 32 }, Colors.Bone).BindValue(() => item.Storyline!.Goal),
            Icon(Icons.Way, 40, Colors.Ember).Out(out var needle),
            new UiGroup().Out(out var goal),
            new StoryNeedle { Needle = needle, Goal = goal },
        }.Size(0, 64).Anchor(At.Left, At.Right, -14, 0).Fit(height: false).Free().BindActive(() => item.Storyline!.HasGoal));
        button.AddChild(new UiNode("Mission")
        {
            new UiShape { Corners = new Corners(24, 14), Border = 6, BorderColor = Colors.Bone, TakesInput = false },
            Icon(Icons.Story, 44, Colors.Ink).Anchor(At.Top, 0, -7),
            Text("", Lettering.Number with { Size = 30 }, Colors.Ink, At.Middle).Bottom(34, 6).BindValue(() => item.Storyline!.ShortTitle),
        }.Fill(0, 0, 0, 6).Free().BindColor(() => item.Storyline!.Color));
        return button.BindClick("ItemClicked");
    }

    private static UiNode SupportButton(CarouselFeedItemViewModel item) =>
        IconButton(Icons.Help).With(Badge().BindActive(() => item.Support!.IsActive).BindValue(() => item.Support!.MessageCount)).Named("Support").BindClick("ItemClicked");

    private static UiNode News(CarouselFeedItemViewModel item) => Column(0,
        new UiNode("Head")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(36, 0), TakesInput = false },
            // One that leaves room beside it stands before itself, in the dark.
            new UiNode("Around") { new UiImage { Corners = new Corners(36, 0), TakesInput = false, Covers = true, Color = Color.White.WithAlpha(0.36f) } }.Fill()
                .BindImage(() => item.News!.LargeImage),
            new UiNode("Picture") { new UiImage { Corners = new Corners(36, 0), TakesInput = false, KeepProportions = true } }.Fill().BindImage(() => item.News!.LargeImage),
            Chip("", Icons.Timer, dark: true).Anchor(At.UpperLeft, 28, -28).Fit(height: false).BindValue(() => item.News!.TimeSinceText),
        }.MinSize(0, 136).Grow().BindActive(() => item.News!.HasLargeImage)
            // It is as wide as the panel, as long as there is room for the words.
            .Bind(() => item.News!.LargeImage, (UiShape ground, Sprite? picture) => ground.Owner.Size(0, picture == null ? 0 : Width * picture.Size.Y / picture.Size.X)),
        Words(20,
            Text("", Lettering.Display with { Size = 88 }, wrap: true).BindValue(() => item.News!.NewsItem.Title),
            Text("", Lettering.Body with { Size = 36, LineHeight = 1.42f }, wrap: true).BindValue(() => item.News!.Description),
            new UiNode("Gap").Size(0, 0),
            Row(22,
                new UiNode("Sender")
                {
                    new UiShape { Color = RarityColors.Of(1).Top, LowerColor = RarityColors.Of(1).Bottom, Corners = new Corners(50, 20), TakesInput = false },
                    new UiNode("Face") { new UiImage { Corners = new Corners(50, 20), TakesInput = false, Covers = true } }.Fill().BindImage(() => item.News!.SenderImage),
                }.Size(100, 108),
                Text("", Lettering.Heading).BindValue(() => item.News!.SenderName).Grow(),
                PopupDesign.Localized(Button(""), "CarouselFeed.ReadOn").BindClick("OnReadFullArticleButtonClicked")))).With(CloseButton());

    private static UiNode Offer(CarouselFeedItemViewModel item)
    {
        var price = Price(item);
        var offer = Column(0,
            new UiNode("Head")
            {
                new UiNode("Sky") { new UiMask(), DuskHills.Sky(400, 36) }.Fill(),
                new UiNode("Picture") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(500, 380).Anchor(At.Middle).BindIcon(() => item.ShopPromo!.ItemImage),
                new UiNode("Published") { new UiImage { Corners = new Corners(36, 0), TakesInput = false, Covers = true } }.Fill()
                    .BindActive(() => item.PromoButton!.HasPromoItemIcon).BindIcon(() => item.PromoButton!.PromoItemIcon),
                Row(12,
                    Chip("", ground: Colors.Lantern).BindText("Shop.Discount", () => item.ShopPromo!.ItemDiscountPercentage).BindActive(() => item.ShopPromo!.ShowPercentage),
                    Chip("", Icons.Timer, dark: true).BindValue(() => item.ShopPromo!.ShortAvailabilityTimer).BindActive(() => item.ShopPromo!.ShowTimer))
                    .Anchor(At.UpperLeft, 28, -28).Fit(),
            }.Size(0, 400),
            Words(20,
                Row(24,
                    Text("", Lettering.Display with { Size = 88 }, wrap: true).BindKey(() => item.ShopPromo!.ItemName, "{0}").Grow(),
                    Text("", Lettering.Display with { Size = 88 }).BindValue(() => item.ShopPromo!.ContentAmount)),
                Text("", Lettering.Body with { Size = 36, LineHeight = 1.42f }, wrap: true).BindKey(() => item.ShopPromo!.DescriptionKey, "{0}"),
                new UiNode("Gap").Size(0, 0),
                price));
        offer.AddChild(CloseButton());
        offer.Add(new ShopProductPromoController { Button = price.Get<UiButton>()! });
        return offer.Bind(() => item.ShopPromo, (ShopProductPromoController seller, ShopProductViewModel? product) => seller.Product = product);
    }

    private static UiNode Price(CarouselFeedItemViewModel item)
    {
        var button = Button("", ButtonKind.Pay, Icons.Gem);
        button.Find("Icon")!.BindImage(() => item.ShopPromo!.ItemCurrencyIcon).BindActive(() => item.ShopPromo!.HasCurrencyIcon);
        button.Find("Label")!.BindValue(() => item.ShopPromo!.ItemPrice);
        return button.Named("OfferPrice");
    }

    private static UiNode Support(CarouselFeedItemViewModel item) => Words(28,
        Row(24, Icon(Icons.Help, 72), Text("", Lettering.Heading, wrap: true).BindValue(() => item.Support!.Message).Grow()),
        PopupDesign.Localized(Button(""), "CarouselFeed.Open").BindClick("OnButtonClick"));

    /// <summary>A second tap on its stone closes a panel, but who knows that? An offer may even have opened unasked.</summary>
    private static UiNode CloseButton() => IconButton(Icons.Close).Anchor(At.UpperRight, -24, -24).Free().BindClick("CloseClicked");

    private static UiNode Words(float gap, params ReadOnlySpan<SceneObject> content)
    {
        var words = Column(gap, content);
        words.Get<UiColumn>()!.Padding = new Padding(44, 38, 44, 48);
        return words;
    }
}
