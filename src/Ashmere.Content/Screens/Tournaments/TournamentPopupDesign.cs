/*
 * Builds the main tournament screen and the selector for heroes and weapons. Design makes the page
 * from the cup scene, header, sheet and tooltip, fills the sheet from top to bottom, then adds the
 * selector. Page and selector have separate view models and controllers, and Design hands these to
 * the popup with the nodes and behaviours collected through out parameters. The private helpers
 * build one part each and bind it to the view model they are given, so ViewModel has to come
 * before them among the children.
 */
namespace Ashmere.Content.Screens;

using Ashmere.UX.Popup.Tournament;
using Ashmere.UX.ViewModel;
using Ashmere.UX.ViewModel.Tournament;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

public sealed class TournamentPopupDesign : PopupDesign<TournamentPopup>
{
    /// <summary>
    /// Stage columns and supply tiles share ColumnWidth, so three of either with gaps of 16 take
    /// 992 and line up. ShelfHeight only enters into the height of the selector's card scroll.
    /// </summary>
    private const float ColumnWidth = 320, ShelfHeight = 1130;

    protected override TournamentPopup Design(UiNode canvas)
    {
        var popup = new TournamentPopup();
        var sheet = Sheet(20);
        // Made ahead of the page because the look tool needs the view, and the popup takes both
        // heroes and view at the end.
        var cup = CupView.Create(out var heroes, out var view);
        cup.Add(new CupLookTool { Cup = view });
        var page = new UiNode("Page")
        {
            ViewModel(out TournamentViewModel vm).Out(out var controller),
            cup,
            Shape(Colors.Ink.WithAlpha(0.62f), lower: Colors.Ink.WithAlpha(0)).Top(460).Beyond(),
            Head(vm),
            IconButton(Icons.Close).Named("CloseButton").Anchor(At.UpperRight, -SheetMargin, -36).BindClick("OnCloseClick"),
            sheet,
            Multipliers(vm, out var tooltip),
        }.Fill();
        // The plate is 128 high and raised by 64, so half of it stands above the sheet's edge and
        // half inside. Its factor node comes out to serve as the target of the score tooltip.
        sheet.Add(Factor(vm, out var factor));
        // The plate is Free of the column layout, so this empty node keeps the rows below clear of
        // it.
        sheet.Add(new UiNode("Gap").Size(0, 20));
        sheet.Add(new UiNode("Notice")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(36, 18), TakesInput = false },
            new UiColumn { Padding = new Padding(44, 40, 44, 40), Spacing = 16 },
            Text("", Lettering.Subheading, Colors.Ink, At.Middle, wrap: true).BindValue(() => vm.Notice),
        }.BindActive(() => vm.HasNotice));
        sheet.Add(Row(16).BindList(() => vm.Stages, Stage));
        sheet.Add(Supplies(vm));
        sheet.Add(Play(vm));
        canvas.Add(page);
        canvas.Add(Selector(out var selector, out var shelf));
        (popup.Controller, popup.Environment, popup.Companions3DContainers) = (controller, view, heroes);
        (popup.ScoreTooltip, popup.ScoreMultiplierTooltipTarget, popup.Selector, popup.Shelf) = (tooltip, factor, selector, shelf);
        return popup;
    }

    protected override void Preview(TournamentPopup popup) => popup.Initialize(PreviewCup.Controller, null, null);

    /// <summary>
    /// The timer, the badge on the cup button and the archive button each follow their own flag.
    /// The archive button has no fixed label: it shows the name of the archived tournament.
    /// </summary>
    private static UiNode Head(TournamentViewModel vm) => new UiNode("Head")
    {
        new UiColumn { Spacing = 26 },
        Row(0,
            Column(14,
                Text("", Lettering.Display with { Size = 104 }, Colors.Bone).BindValue(() => vm.TournamentName),
                Row(18,
                    Text("", Lettering.Subheading with { Size = 42 }, Colors.Bone).BindValue(() => vm.TournamentDivisionName),
                    Column(0, Shape(Colors.Ember, 6).Size(12, 12)),
                    Text("", Lettering.Subheading with { Size = 42 }, Colors.Bone).BindValue(() => vm.RoundText)))),
        Row(16,
            new UiNode("Timer")
            {
                new UiShape { Color = Colors.Plate, Corners = new Corners(24, 14), TakesInput = false },
                new UiRow { Padding = new Padding(18, 0, 24, 0), Spacing = 8, Align = At.Middle },
                Icon(Icons.Timer, 40, Colors.Lantern),
                Text("", Lettering.Number with { Size = 40 }, Colors.Bone).BindTimer(() => vm.NextChange),
            }.Size(0, 88).BindActive(() => vm.HasNextChange),
            IconButton(Icons.Cup, dark: true).Named("LeaderboardButton").With(Badge("!", gain: true).BindActive(() => vm.ShowLeaderboardNotification))
                .BindClick("OnLeaderboardClick"),
            IconButton(Icons.Stash, dark: true).Named("RewardsButton").BindClick("OnRewardsClick"),
            IconButton(Icons.Info, dark: true).Named("InfoButton").BindClick("OnInfoClick"),
            SmallButton("", ButtonKind.Second, Icons.Cup).Size(0, 88).BindValue(() => vm.ArchivedTournamentName).BindActive(() => vm.HasArchivedContext)
                .BindClick("OnArchivedLeaderboardClick")),
    }.Top(300, 36, SheetMargin);

    /// <summary>Rides on the upper edge of the sheet.</summary>
    private static UiNode Factor(TournamentViewModel vm, out UiNode factor) => new UiNode("Score")
    {
        new UiShape { Color = Colors.Bone, Corners = new Corners(64, 30), TakesInput = false },
        new UiNode("Best")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(56, 0, 0, 22), TakesInput = false },
            new UiRow { Padding = new Padding(36, 0, 24, 0), Spacing = 18, Align = At.Middle },
            // Millions need their room.
            Localized(Text("", Lettering.Subheading with { Size = 38 }, Colors.Mist).Grow(), "Tournament.BestScore"),
            Text("", Lettering.Title with { Size = 60 }, Colors.Bone).BindValue(() => vm.BestScore),
        }.Fill(8, 8, 218, 8),
        new UiNode("Factor")
        {
            new UiShape { Color = Colors.Lantern, Corners = new Corners(0, 56, 22, 0) },
            new UiButton(),
            Text("", Lettering.Title with { Size = 76 }, Colors.Ink, At.Middle).Fill().BindValue(() => vm.MultiplierText),
        }.Right(210, 8, 8).Named("MultiplierButton").BindClick("OnMultiplierClick").Out(out factor),
    }.Size(720, 128).Anchor(At.Top, At.Top, 0, 64).Free();

    /// <summary>What the round asks for, and what of it the team has.</summary>
    private static UiNode Multipliers(TournamentViewModel vm, out TooltipObject tooltip)
    {
        // The bubble starts Hidden, and its height follows its content because the number of
        // multipliers varies. Entries that are not active stay in the list without the check and
        // in Mist, so the player still sees what is asked for. The pointer sits 200 right of the
        // middle to meet the multiplier field, which spans 142 to 352 right of the score plate's
        // middle (720 / 2 - 8 = 352, 352 - 210 = 142).
        var bubble = new UiNode("Bubble")
        {
            new UiShape { Color = Colors.Ink, Corners = 28, Shadow = LargeShadow },
            new UiColumn { Padding = new Padding(36, 30, 36, 32), Spacing = 16 },
            new SizeFitter { Height = true },
            new PopIn(),
            Localized(Text("", Lettering.Subheading, Colors.Bone, wrap: true), "Tournament.Multipliers"),
            Column(14).BindList(() => vm.ScoreMultipliers, entry => Row(16,
                Icon(Icons.Check, 40, Colors.Moss).BindVisible(() => entry.IsActive),
                Text("", Lettering.Number, Colors.Bone).Grow().BindValue(() => entry.HookDescription).BindColor(() => entry.IsActive, Colors.Bone, Colors.Mist),
                Text("", Lettering.Number with { Font = Fonts.Title(800) }, Colors.Lantern).BindValue(() => entry.MultiplierText)
                    .BindColor(() => entry.IsActive, Colors.Lantern, Colors.Mist)).Size(0, 44)),
            Pointer(36).Anchor(At.Bottom, At.Middle, 200, 2).Free(),
        }.Size(640, 0).Anchor(At.Bottom, At.Bottom, 0, 880).Hidden();
        tooltip = bubble.Add(new TooltipObject());
        return bubble;
    }

    /// <summary>
    /// IsDone switches the column's look. While it is false the enemies show and the number stands
    /// on Ink; once true, the score and a check replace the enemies, the number's ground turns to
    /// Mere and the column fades to 0.55. The UiGroup must stay on this node, because the last Bind
    /// works on that component. Others follows HasOtherEnemies alone.
    /// </summary>
    private static UiNode Stage(TournamentStageViewModel stage) => new UiNode("Stage")
    {
        new UiGroup(),
        new UiColumn { Spacing = 12 },
        Row(8,
            new UiNode("Number")
            {
                new UiShape { Corners = new Corners(30, 12), TakesInput = false },
                Text("", Lettering.Title with { Size = 46 }, Colors.Bone, At.Middle).Fill().BindValue(() => stage.Number),
            }.Size(60, 70).BindColor(() => stage.IsDone, Colors.Mere, Colors.Ink),
            Spring(),
            Row(8).BindList(() => stage.Enemies, Enemy).BindActive(() => stage.IsDone, negate: true),
            new UiNode("Others")
            {
                new UiShape { Color = Colors.Sand, Corners = new Corners(37, 14), TakesInput = false },
                Text("", Lettering.Number with { Font = Fonts.Title(800) }, Colors.Ink, At.Middle).Fill().BindValue(() => stage.OtherEnemies),
            }.Size(74, 74).BindActive(() => stage.HasOtherEnemies),
            Row(10,
                Text("", Lettering.Title with { Size = 46 }).BindValue(() => stage.Score),
                Icon(Icons.Check, 46, Colors.Mere)).BindActive(() => stage.IsDone)).Size(0, 84),
        new UiNode("Hero").Size(0, 108).BindObject(() => stage.Hero, hero => Hero(hero!).Fill()),
        new UiNode("Weapon").Size(0, 208).BindObject(() => stage.Weapon, weapon => Weapon(weapon!).Fill()),
    }.Size(ColumnWidth, 0).Bind(() => stage.IsDone, (UiGroup group, bool done) => group.Alpha = done ? 0.55f : 1);

    /// <summary>
    /// The corner of 37 is half the side of 74, which makes those corners as round as they can be.
    /// The Moss dot sticks out 4 past the upper right corner.
    /// </summary>
    private static UiNode Enemy(MapEncounterPopup.RotlingEncounterViewModel enemy) => new UiNode("Enemy")
    {
        new UiShape { Color = Colors.Slate, LowerColor = Color.Hex("#6C8874"), Corners = new Corners(37, 14), TakesInput = false },
        Picture(null, new Corners(0, 14)).Fill().BindImage(() => enemy.Icon),
        Shape(Colors.Moss, 10).Size(20, 20).Anchor(At.UpperRight, 4, 4).BindActive(() => enemy.WeaponIsEffective),
    }.Size(74, 74);

    /// <summary>
    /// The left 74 of the card belong to the class sign: Counts has a right inset of 320 - 74 =
    /// 246, and the sign is centred at 37. When ShowActiveMultiplierIcon is true that strip lights
    /// up and the sign moves from 4 up to 22, making room for the plus value below. Tired spans 82
    /// to 238, over the power icon and item level, so it has to come after them.
    /// </summary>
    private static UiNode Hero(ItemViewModel hero) => new UiNode("Card")
    {
        new UiShape { Corners = new Corners(26, 16), Footing = 8, FootingColor = Colors.Sand, Shadow = SmallShadow },
        new UiButton(),
        new UiNode("Counts")
        {
            new UiShape { Color = Colors.Lantern, Corners = new Corners(26, 0, 0, 16), TakesInput = false },
        }.Fill(0, 0, ColumnWidth - 74, 8).BindActive(() => hero.ShowActiveMultiplierIcon),
        Icon(Icons.Bow, 44).Anchor(At.Left, At.Middle, 37, 4).BindImage(() => hero.ClassSign)
            .Bind(() => hero.ShowActiveMultiplierIcon, (UiImage sign, bool counts) => sign.Rect.AnchoredPosition = new(37, counts ? 22 : 4)),
        Text("", Lettering.Number with { Size = 30, Font = Fonts.Title(800) }, Colors.Ink, At.Middle).Size(74, 34).Anchor(At.Left, 0, -20)
            .BindActive(() => hero.ShowActiveMultiplierIcon).Bind(() => hero.HooksValue, (UiText label, FixedPoint value) => label.Text = Plus(value)),
        Text("", Lettering.Number with { Size = 38, Font = Fonts.Title(800) }).Size(150, 42).Anchor(At.Left, 88, 20).BindKey(() => hero.Id, "{0}.Name"),
        Icon(Icons.Power, 28, Color.Hex("#B8401C")).Anchor(At.Left, 86, -18),
        Text("", Lettering.Number with { Size = 32, Font = Fonts.Title(800) }).Size(110, 36).Anchor(At.Left, 116, -18).BindValue(() => hero.ItemLevel),
        Tired(hero),
        IconButton(Icons.Info, size: 62).Named("HeroInfo").Anchor(At.Right, -12, 4).BindClick("OnCardInfoClick"),
    }.Named("HeroCard").BindClick("OnChooseCardClick");

    /// <summary>
    /// Rarity colours the card's frame, the art's background and the round sun behind the gun. The
    /// art ends 64 above the bottom edge, which is the foot's height of 56 plus its margin of 8. On
    /// a card 208 high that leaves 208 - 8 - 64 = 136 for a gun picture 268 high, so the mask cuts
    /// it. Plus and the info button stay outside the masked node because they reach past the card's
    /// edge.
    /// </summary>
    private static UiNode Weapon(ItemViewModel weapon) => new UiNode("Card")
    {
        new UiShape { Corners = new Corners(26, 16), Shadow = SmallShadow }.Out(out var frame),
        new UiButton(),
        new UiNode("Art")
        {
            new UiShape { Corners = new Corners(18, 4), TakesInput = false },
            new UiMask(),
            Shape(Colors.White, 75).Size(150, 150).Anchor(At.Top, 0, -14)
                .Bind(() => weapon.Rarity, (UiShape sun, ItemRarity rarity) => sun.Color = RarityColors.Of((int)rarity).Sun),
            new UiNode("Gun") { new UiImage { TakesInput = false, KeepProportions = true } }.Size(304, 268).Anchor(At.Middle).BindImage(() => weapon.Icon),
        }.Fill(8, 8, 8, 64).Bind(() => weapon.Rarity, (UiShape ground, ItemRarity rarity) => (ground.Color, ground.LowerColor) = (
            RarityColors.Of((int)rarity).Top, RarityColors.Of((int)rarity).Bottom)),
        new UiNode("Foot")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(4, 10), TakesInput = false },
            new UiRow { Padding = new Padding(12, 0, 12, 0), Spacing = 4, Align = At.Middle },
            Text("", Lettering.Number with { Size = 32, Font = Fonts.Title(800) }, Colors.Bone).Grow().BindKey(() => weapon.Id, "{0}.Name"),
            Icon(Icons.Power, 28, Colors.Lantern),
            Text("", Lettering.Number with { Size = 32, Font = Fonts.Title(800) }, Colors.Bone).BindValue(() => weapon.ItemLevel),
        }.Bottom(56, 8, 8),
        new UiNode("Plus")
        {
            new UiShape { Color = Colors.Lantern, Corners = 14, Border = 4, BorderColor = Colors.Bone, TakesInput = false },
            new UiRow { Padding = new Padding(14, 0, 14, 0), Align = At.Middle },
            Text("", Lettering.Number with { Size = 32, Font = Fonts.Title(800) }).Bind(() => weapon.HooksValue, (UiText label, FixedPoint value) => label.Text = Plus(value)),
        }.Size(0, 50).Fit(height: false).Anchor(At.UpperLeft, -8, 14).BindActive(() => weapon.ShowActiveMultiplierIcon),
        IconButton(Icons.Info, size: 62).Named("WeaponInfo").Anchor(At.UpperRight, -12, -12).BindClick("OnCardInfoClick"),
    }.Named("WeaponCard").BindClick("OnChooseCardClick").Bind(() => weapon.Rarity, (UiShape face, ItemRarity rarity) => face.Color = RarityColors.Of((int)rarity).Frame);

    /// <summary>Somebody rests, and for how long still.</summary>
    private static UiNode Tired(ItemViewModel hero) => new UiNode("Tired")
    {
        new UiShape { Color = Colors.Rot, Corners = 12, TakesInput = false },
        new UiRow { Padding = new Padding(8, 0, 8, 0), Spacing = 6, Align = At.Left },
        Icon(Icons.Health, 28, Colors.White),
        Text("", Lettering.Number with { Size = 28 }, Colors.White),
    }.Size(156, 38).Anchor(At.Left, 82, -18).BindFatigue(() => hero.Fatigue);

    private static UiNode Supplies(TournamentViewModel vm)
    {
        // Next and Heal are extras with flags of their own, so a tile can be down to its sign and
        // amount. The amount labels are made inside Supply and come back as out nodes, which is
        // why they are bound after the row.
        var row = Row(16,
            Supply(Icon(Icons.Ticket, 64, Color.Hex("#A34A10")), out var tickets, new UiNode("Next")
            {
                new UiShape { Color = Colors.Bone, Corners = 14, TakesInput = false },
                new UiRow { Padding = new Padding(12, 0, 12, 0), Align = At.Middle },
                Text("", Lettering.Number with { Size = 30 }).BindTimer(() => vm.NextTicket),
            }.Size(0, 46).BindActive(() => vm.IsNextTicketOnTheWay)),
            Supply(Picture(null).Size(84, 84).BindImage(() => vm.ThrowableIcon), out var throwables),
            Supply(Picture(null).Size(84, 84).BindImage(() => vm.FoodIcon), out var food, new UiNode("Heal")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(20, 12), Footing = 6, FootingColor = Colors.LanternFoot },
                new UiButton(),
                new UiRow { Padding = new Padding(4, 0, 4, 6), Align = At.Middle },
                Icon(Icons.Food, 36),
                Text("", Lettering.Number with { Size = 36, Font = Fonts.Title(800) }).BindValue(() => vm.HealingCost),
            }.Size(72, 72).Named("HealButton").BindActive(() => vm.IsCurrentStageHeroInjured).BindClick("OnHealingClick")));
        tickets.BindValue(() => vm.TicketAmount);
        throwables.BindValue(() => vm.ThrowableAmount);
        // Parent is the tile itself, since Supply puts the label directly into it, so the whole
        // tile takes the click. Wrapping the label in another node would move the button to that
        // wrapper. The food tile differs: only its Heal node is a button.
        throwables.Parent!.With(new UiButton()).BindClick("OnThrowableClick");
        food.BindValue(() => vm.FoodAmount);
        return row;
    }

    /// <summary>
    /// Makes one tile from a sign, an amount and any extras, which follow in the order given; with
    /// none the loop does nothing. The amount starts empty and is handed out for the caller to
    /// bind.
    /// </summary>
    private static UiNode Supply(UiNode sign, out UiNode amount, params ReadOnlySpan<UiNode> extra)
    {
        var node = new UiNode("Supply")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(22, 16), TakesInput = false },
            new UiRow { Padding = new Padding(16, 0, 14, 0), Spacing = 12, Align = At.Left },
            sign,
            // However long the time beside it takes to tell.
            Text("", Lettering.Heading with { Size = 44 }).Grow().MinSize(66, 0).Out(out amount),
        }.Size(ColumnWidth, 96);
        foreach (var part in extra)
            node.Add(part);
        return node;
    }

    /// <summary>
    /// The ticket icon and the fixed cost of 1 show only while NeedsTicket is true. Whether the
    /// button can be pressed is a separate matter, decided by CanPlay, and its wording comes from
    /// the view model.
    /// </summary>
    private static UiNode Play(TournamentViewModel vm)
    {
        var play = Button("", costIcon: Icons.Ticket, cost: "1", large: true).Named("PlayButton");
        // Label, Icon and Cost are child names set by the Button helper. The ! only quiets the
        // compiler, so a changed name shows up at run time.
        play.Find("Label")!.BindValue(() => vm.PlayStageButton);
        play.Find("Icon")!.BindActive(() => vm.NeedsTicket);
        play.Find("Cost")!.BindActive(() => vm.NeedsTicket);
        return play.BindInteractable(() => vm.CanPlay).BindClick("OnPlayClick");
    }

    /// <summary>Comes up to the knees of the team.</summary>
    private static UiNode Selector(out MviController controller, out ShelfBehaviour shelf)
    {
        var sheet = Sheet(20);
        // This has to come before the rows, because they refer to vm and the close button to
        // shelf. The sheet already lies inside the shelf when its rows are added.
        var node = new UiNode("Selector") { ViewModel(out SelectorViewModel vm).Out(out controller), Shelf(sheet).Out(out shelf).Fill() }.Fill();
        // Closing goes straight to the shelf and sends no command to the selector's controller.
        sheet.Add(Row(16,
            Text("", Lettering.Heading).Grow().BindKey(() => vm.Selector, "Tournament.Choose.{0}"),
            IconButton(Icons.Close).Does(shelf.HideDownwards).Named("CloseSelector").With(new PressedBy { Keys = [Key.Escape] })));
        sheet.Add(new UiNode("Order").Size(0, 46).BindObject(() => vm.Order, ItemCard.Order));
        // The scroll is 1130 - 266 = 864 high. After the top padding of 22 the rows come every 324
        // + 34 = 358, so two fit whole and the third starts at 738 with 126 of it in view. Four
        // cards across take 8 + 4 * 232 + 3 * 16 + 8 = 992.
        sheet.Add(Scroll(new UiNode("Cards") { new UiGrid { CellSize = new(232, 324), Spacing = 16, RowSpacing = 34, Padding = new Padding(8, 22, 8, 40) } }
            .BindLongList(() => vm.List, Choosable, ItemCard.Placeholder())).Size(0, ShelfHeight - 266));
        return node;
    }

    /// <summary>
    /// Takes the common item card and adds what choosing needs: signs, a button for the whole card,
    /// the plus badge and the Select command. The badge sticks out 8 to the right, which the grid's
    /// right padding of 8 leaves room for.
    /// </summary>
    private static UiNode Choosable(ItemViewModel item)
    {
        var card = ItemCard.Of(item).LessonItem(() => item.Id);
        // A tap chooses it here.
        card.Get<CardFace>()!.TellsUpgrade = false;
        card.Add(ItemCard.Signs(item));
        card.Add(new UiButton());
        card.Add(new UiNode("Plus")
        {
            new UiShape { Color = Colors.Lantern, Corners = 14, Border = 4, BorderColor = Colors.Bone, TakesInput = false },
            new UiRow { Padding = new Padding(14, 0, 14, 0), Align = At.Middle },
            Text("", Lettering.Number with { Size = 32, Font = Fonts.Title(800) }).Bind(() => item.HooksValue, (UiText label, FixedPoint value) => label.Text = Plus(value)),
        }.Size(0, 50).Fit(height: false).Anchor(At.UpperRight, 8, -48).BindActive(() => item.ShowActiveMultiplierIcon));
        return card.BindClick("Select");
    }

    /// <summary>
    /// Writes a bonus with at most two decimals and the decimal sign of the current language: 1.5
    /// gives +1.5, or +1,5 where a comma is used, 2 gives +2 and 0.256 gives +0.26. The plus is
    /// fixed, so zero would read +0; the labels filled from here show only while
    /// ShowActiveMultiplierIcon is true.
    /// </summary>
    private static string Plus(FixedPoint value) => "+" + ((double)value).ToString("0.##", Localization.Instance.Culture);
}
