/*
 * Builds the popup in which the player meets raiders: a sheet with team, weapon, loot and fight
 * button, below an evening landscape where the raiders stand. Design first makes the sheet from
 * bare nodes and keeps hold of them, then the page, whose first child yields the view model, and
 * only then binds the sheet's nodes to it. The bindings read the view model through lambdas, so a
 * node's text or picture is filled from there. The private helpers each return a piece of the
 * scene or the sheet, and Preview fills the finished popup with sample data.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Map;
using Ashmere.Model;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class MapRaiderEncounterPopupDesign : PopupDesign<MapRaiderEncounterPopup>
{
    /// <summary>
    /// Anchors the raiders' box 798 - 90 = 708 above the bottom and scales the hills. The sheet is
    /// not sized from it here, so a change to the sheet's rows calls for a matching value.
    /// </summary>
    private const float SheetHeight = 798;

    /// <summary>
    /// The sky passes from s_haze down into s_light, which also colours the two bars across the sun
    /// and is the hue the hills are mixed from.
    /// </summary>
    private static readonly Color s_haze = Color.Hex("#F6A064"), s_light = Color.Hex("#FFC27A"), s_sun = Color.Hex("#FFE7A8");

    /// <summary>
    /// The popup is made first because the close button takes one of its methods. Its Content and
    /// BottomShelf are set last because the controller and the shelf exist only once the page is
    /// built.
    /// </summary>
    protected override MapRaiderEncounterPopup Design(UiNode canvas)
    {
        var popup = new MapRaiderEncounterPopup();
        // Texts are empty and pictures null because there is no view model yet; the out variables
        // carry the nodes to the bindings further down.
        var sheet = Sheet(28,
            new UiNode("Team")
            {
                new UiRow { Padding = new Padding(0, 32, 0, 0) },
                new UiNode("Companions") { new UiRow { Spacing = 21 } }.Out(out var companions),
                Spring(),
                new UiNode("Weapon").Size(232, 324).Out(out var weapon),
            },
            new UiNode("Loot") { new UiRow { Spacing = 16 } }.Size(0, 124).Out(out var loot),
            new UiNode("Question")
            {
                new UiShape { Color = Colors.Ink, Corners = 26 },
                new UiButton(),
                new UiRow { Spacing = 20, Align = At.Middle },
                Pointer(28).Anchor(At.Bottom, At.Middle, 0, 2).Free(),
                Text("", Lettering.Heading with { Size = 46 }, Colors.Bone).Out(out var question),
                Picture(null).Size(96, 96).Out(out var medicine),
                Text("", Lettering.Heading with { Size = 46 }, Colors.Bone).Out(out var price),
            }.Size(0, 124).Out(out var confirm),
            Button("", icon: Icons.Heal, costIcon: Icons.Ammo, cost: "1", large: true).Named("FightButton").Out(out var fight));
        // With its backdrop it is a page.
        sheet.Get<Standing>()!.Whole = true;
        // ViewModel must stay the first child: the initialiser runs in order, and the compiler
        // lets a lambda read vm only once it has been assigned. Clicks are bound by name as
        // strings, so the compiler does not notice when a handler is renamed.
        var page = new UiNode("Page")
        {
            ViewModel(out MapRaiderEncounterPopup.RaiderEncounterViewModel vm).Out(out var controller),
            new UiNode("Evening")
            {
                // It comes and goes with the sheet.
                new UiGroup { Alpha = 0 }.Out(out var evening),
                // Whatever they hold ends with the page.
                Backdrop().With(Sun()).With(
                    new UiNode("Raiders") { new RaiderLineup() }.Size(Canvas.ReferenceSize.X, 700).Anchor(At.Bottom, 0, SheetHeight - 90).BindList(() => vm.Raiders, Raider)),
                new UiNode("Head")
                {
                    new UiColumn { Spacing = 24 },
                    Row(28,
                        new UiNode("Stone")
                        {
                            new UiShape { Corners = new Corners(66, 18), Border = 6, BorderColor = Colors.Ink, TakesInput = false },
                            new UiColumn { Align = At.Middle, Stretch = false },
                            Icon(Icons.Raider, 76).BindImage(() => vm.Badge),
                            Text("", Lettering.Number with { Size = 46, Font = Fonts.Title(800) }).BindValue(() => vm.Level),
                        }.Size(132, 156).BindColor(() => vm.MarkerBGColor),
                        Column(6,
                            Text("", Lettering.Display with { Size = 84 }, Colors.Bone).BindValue(() => vm.Heading),
                            Text("", Lettering.Body with { Size = 32 }, Color.Hex("#E4E8DC"), wrap: true).BindValue(() => vm.Subheading)).Grow(),
                        IconButton(Icons.Story, dark: true, word: "MapEncounterPopup.Story").BindActive(() => vm.IsStoryline).BindClick("OnStorylineDetailsClick"),
                        IconButton(Icons.WrongPlace, dark: true, word: "MapEncounterPopup.Report").BindActive(() => vm.CanReport).BindClick("ReportLocation"),
                        IconButton(Icons.Close).Does(popup.OnCloseButtonClicked)),
                    Row(16,
                        Chip("").BindColor(() => vm.MarkerBGColor).BindValue(() => vm.DifficultyText),
                        new UiNode("Stage")
                        {
                            new UiShape { Color = Colors.Ink, Corners = 16, TakesInput = false },
                            new UiRow { Padding = new Padding(16, 0, 16, 0), Spacing = 14, Align = At.Middle },
                            Text("", Lettering.Label, Colors.Bone).BindText("MapEncounterPopup.Stage", () => vm.StageNumbers),
                            Row(6).BindList(() => vm.Stages, Stage),
                        }.Size(0, 56).BindActive(() => vm.ShouldShowTierSlider),
                        Chip("").BindActive(() => vm.IsStoryline).BindValue(() => vm.InfoSubtitle),
                        Chip("", Icons.Timer).BindActive(() => vm.IsTimerVisible).BindValue(() => vm.Timer).BindColor(() => vm.TimerBackgroundColor)
                            .With(new UiHitArea()).BindClick("Timer")),
                }.Top(300, 200, SheetMargin),
            }.Fill(),
            Shelf(sheet).Out(out ShelfBehaviour shelf),
        }.Fill();
        // The shapes in Powers take no input, so a hit area is added for the click to land on.
        sheet.Add(Powers(out var raiderPower, out var teamPower).With(new UiHitArea()).BindClick("Power"));
        // A card has no click of its own for its whole face, so each caller names one: ChangeTeam
        // here, ChangeWeapon for the weapon.
        companions.BindList(() => vm.Companions, item => Card(item).BindClick("ChangeTeam"));
        // The slot is fixed at 232 by 324, the size of a card, and Fill ties the card to the slot.
        weapon.BindObject(() => vm.CurrentWeapon, item => Card(item!).Fill().BindClick("ChangeWeapon"));
        raiderPower.BindValue(() => vm.OpponentTeamPowerValue);
        teamPower.BindValue(() => vm.TeamPowerValue);
        // The food stands before its number, wherever a language has that.
        question.Bind(() => vm.ConfirmHealContents, (UiText text, string words) => text.Text = words[..NumberIn(words)].TrimEnd());
        // Takes the rest of the same string, from its first digit on, so that the medicine picture
        // can stand between the two. "Heal for 12" has its first digit at index 9 and gives "Heal
        // for" and "12". Without a digit the question stays empty and the whole text lands here.
        price.Bind(() => vm.ConfirmHealContents, (UiText text, string words) => text.Text = words[NumberIn(words)..]);
        // Asking about the heal and showing the loot exclude each other, as both depend on
        // IsConfirmingHeal. The two nodes share a height of 124, so the swap leaves the sheet as
        // tall as before.
        confirm.BindActive(() => vm.IsConfirmingHeal).BindClick("DismissHealConfirm");
        loot.BindActive(() => vm.IsConfirmingHeal, negate: true);
        // The order of the three Add calls is the order in the row: reward, throwables, food. The
        // reward grows into the width which the two supplies, at 206 each, leave free.
        loot.Add(new UiNode("Reward")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(22, 22) },
            new UiButton(),
            new UiRow { Padding = new Padding(10, 0, 20, 0), Spacing = 14, Align = At.Left },
            Picture(null).Size(130, 130).BindImage(() => vm.RewardPackIcon),
            Column(4,
                Text("", Lettering.Label).BindValue(() => vm.RewardLabel),
                Text("", Lettering.Small, Colors.Ash, wrap: true).BindValue(() => vm.RewardDetails)).Grow(),
        }.Grow().BindClick("GachaInfoTooltip"));
        // Supply makes no button, so the throwables get theirs here, while the food stays a mere
        // display.
        loot.Add(Supply().With(new UiButton()).BindClick("ChangeThrowable").Out(out var throwables));
        loot.Add(Supply().Out(out var food));
        // The parts are looked up by node name. If a name changes in Supply or in the kit's
        // helpers, Find has nothing to return and building the popup fails.
        throwables.Find("Picture")!.BindImage(() => vm.Throwables.Icon);
        throwables.Find("Amount")!.BindValue(() => vm.Throwables.Amount);
        throwables.Find("Bar")!.Bind(() => vm.Throwables.Progress, (Bar bar, float share) => bar.Share = share);
        food.Find("Picture")!.BindImage(() => vm.Food.Icon);
        // With no bar beneath it, the number goes from 14 above the middle to the middle itself.
        food.Find("Amount")!.Anchor(At.Left, 106).BindValue(() => vm.HealAmount);
        food.Find("Bar")!.Destroy();
        // The button's images are told apart by position alone: the heal icon comes first, the
        // ammo icon of the cost second. Another image placed before them would shift both
        // bindings.
        var signs = fight.GetAllBelow<UiImage>();
        signs[0].Owner.BindActive(() => vm.IsConfirmingHeal);
        signs[1].Owner.BindActive(() => vm.ShowsCost);
        medicine.BindImage(() => vm.Food.Icon);
        // Label and cost replace the empty text and the "1" with which the button was made.
        fight.Find("Label")!.BindValue(() => vm.FightButtonLabel);
        fight.Find("Cost")!.BindValue(() => vm.AmmoCost);
        fight.BindInteractable(() => vm.CanFight).BindClick("Fight");
        canvas.Add(page);
        // The shelf brings a background of its own, which gives way to the evening's group. It has
        // to be destroyed before the next line: once Background points to the evening, the same
        // call would destroy the scene.
        shelf.Background!.Owner.Destroy();
        shelf.Background = evening;
        (popup.Content, popup.BottomShelf) = (controller, shelf);
        return popup;
    }

    protected override void Preview(MapRaiderEncounterPopup popup)
    {
        var game = PreviewGame.Current;
        // The marker and the mission are both of the HumanRaiders type, and the arguments that a
        // preview has no use for are null.
        popup.Init(game.Player, null, PreviewMarker.Create(MissionType.HumanRaiders, MapMarkerType.HumanRaiders), game.Pipeline, null, null, null);
    }

    /// <summary>Evening over the live map, which stays in sight between the words and those who wait.</summary>
    private static UiNode Backdrop() => new UiNode("Backdrop")
    {
        new UiHitArea(),
        new UiMask(),
        Shape(s_haze.WithAlpha(0), lower: s_haze).Top(453, 307),
        Shape(s_haze, lower: s_light).Top(316, 759),
        Shape(s_light).Fill(0, 1074, 0, 0),
        Hills(0.32f, 0, 760, 0.86f),
        Hills(0.6f, 330, 690, 0.6f),
        Hills(0.9f, 90, 820, 0.36f),
        // Two of them end more softly than one, and darken the place of the words.
        Shape(Colors.Ink.WithAlpha(0.95f), lower: Colors.Ink.WithAlpha(0)).Top(600),
        Shape(Colors.Ink.WithAlpha(0.95f), lower: Colors.Ink.WithAlpha(0)).Top(600),
    }.Fill().Beyond(Yielding.Whole);

    /// <summary>The country beside the sheet, where the window is a little wider. Elsewhere the sheet hides it.</summary>
    /// <param name="height">Of the highest, as a share of the sheet.</param>
    private static UiNode Hills(float depth, float from, float distance, float height)
    {
        // Seven hills stand at equal distances, and the remainders keep them from looking alike.
        // Their extent runs through 1.7, 2.0 and 2.3 times the distance, and their height through
        // 1, 0.86, 0.72, 0.93 and 0.79 of the highest before it repeats. With a height of 0.86 the
        // first reaches 798 * 0.86, about 686, and the third about 494. A greater depth brings the
        // colour closer to DuskHills.Near.
        var hills = new UiNode("Hills");
        for (var i = 0; i < 7; i++)
            hills.Add(DuskHills.Hill(
                Color.Lerp(s_light, DuskHills.Near, depth), from + i * distance, distance * (1.7f + i % 3 * 0.3f),
                SheetHeight * height * (1 - i * 2 % 5 * 0.07f)));
        return hills.Fill();
    }

    /// <summary>Stands behind the raiders, wherever a wide window has them.</summary>
    private static UiNode Sun() => new UiNode("Sun")
    {
        Shape(s_sun.WithAlpha(0.16f), 470).Size(940, 940).Anchor(At.Middle),
        Shape(s_sun.WithAlpha(0.2f), 380).Size(760, 760).Anchor(At.Middle),
        Shape(s_sun, 290).Size(580, 580).Anchor(At.Middle),
        Shape(s_light).Size(580, 26).Anchor(At.Middle, 0, -12),
        Shape(s_light).Size(580, 34).Anchor(At.Middle, 0, -96),
    }.Size(940, 940).Anchor(At.Top, At.Middle, 0, -800);

    private static UiNode Stage(MapEncounterPopup.MissionViewModel.Stage stage)
    {
        // Done chooses the colour of the base shape, while the lantern shape fills the same area
        // on top, so the current stage shows as current whether or not it is done.
        var node = Shape(Colors.Line, new Corners(12, 5)).Size(60, 28);
        node.Add(Shape(Colors.Lantern, new Corners(12, 5)).Fill().BindActive(() => stage.Current));
        return node.BindColor(() => stage.Done, Colors.Shallows, Colors.Line);
    }

    /// <summary>
    /// RaiderLineup overrides the horizontal anchor and the scale when the list changes. Neighbours
    /// stand at most 268 apart and at most 820 / (count - 1): three or four raiders keep 268, five
    /// close up to 205. From three on, the outermost two are shrunk to 0.89.
    /// </summary>
    private static UiNode Raider(MapRaiderEncounterPopup.RaiderViewModel raider) =>
        Picture(null).BindImage(() => raider.Picture).Size(900, 745).Anchor(At.Bottom).Rising();

    /// <summary>
    /// Serves companions and weapon alike. The info button has its own click, CardDetails, apart
    /// from the one the caller binds to the whole card.
    /// </summary>
    private static UiNode Card(ItemViewModel item) => new UiNode("Choice")
    {
        new UiButton(),
        ItemCard.Resting(ItemCard.Captioned(item, strong: true), item).Fill(),
        ItemCard.Signs(item),
        ItemCard.Cost(item),
        new UiNode("Lent")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.9f), TakesInput = false },
            Localized(Text("", Lettering.Number with { Size = 30 }, Colors.Lantern, At.Middle).Fill(), "Item.Lent"),
        }.Top(52, 186, 8).BindActive(() => item.IsForceEquippedInfoVisible),
        IconButton(Icons.Info, size: 68).Anchor(At.UpperRight, At.UpperRight, 14, 18).BindClick("CardDetails"),
    }.Size(232, 324);

    /// <summary>Rides on the upper edge of the sheet: each power stands beside its people, who wait above and below.</summary>
    private static UiNode Powers(out UiNode raiders, out UiNode team) => new UiNode("Powers")
    {
        new UiShape { Color = Colors.Bone, Corners = new Corners(66, 32), TakesInput = false },
        Side(Colors.Rot, new Corners(48, 0), Colors.White, "MapRaiderEncounterPopup.Raiders", false, out raiders).Span(new(0, 0.5f), At.UpperRight, 8, 8, 8, 0),
        Side(Colors.Mere, new Corners(0, 24), Colors.Bone, "MapRaiderEncounterPopup.Team", true, out team).Span(At.LowerLeft, new(1, 0.5f), 8, 0, 8, 8),
    }.Size(480, 148).Anchor(At.Top, At.Top, 0, 86).Free();

    /// <summary>One of two powers that meet.</summary>
    private static UiNode Side(Color color, Corners corners, Color ink, string textId, bool powerFirst, out UiNode power)
    {
        // Raiders fill the upper half with the number last, the team the lower half with the
        // number first, which is what powerFirst decides.
        var text = Localized(Text("", Lettering.Subheading with { Size = 38 }, ink), textId);
        // Only the number's text goes out through power, so the caller can bind the value without
        // knowing the order of the row.
        var number = Row(4, Icon(Icons.Power, 38, powerFirst ? Colors.Lantern : ink), Text("", Lettering.Title with { Size = 60 }, ink).Out(out power));
        return new UiNode("Side")
        {
            new UiShape { Color = color, Corners = corners, TakesInput = false },
            new UiRow { Spacing = 24, Align = At.Middle },
            powerFirst ? number : text,
            powerFirst ? text : number,
        };
    }

    /// <summary>
    /// Amount and bar share the left edge at 106, beside the picture, one 14 above the middle and
    /// the other 22 below it. Design finds the parts by name, so "Amount" must stay as it is.
    /// </summary>
    private static UiNode Supply() => new UiNode("Supply")
    {
        new UiShape { Color = Colors.Sand, Corners = new Corners(22, 22), TakesInput = false },
        Picture(null).Size(100, 100).Anchor(At.Left, 4),
        Shrinking(Text("", Lettering.Number with { Size = 38, Font = Fonts.Title(800) })).Size(90, 44).Anchor(At.Left, 106, 14).Named("Amount"),
        Bar(0, height: 14).Size(84, 14).Anchor(At.Left, 106, -22),
    }.Size(206, 124);

    /// <summary>
    /// Looks for ASCII digits only. IndexOfAnyInRange gives -1 when there is none, and Max turns
    /// that into 0, so both slices made from the result stay within the string, even an empty one.
    /// </summary>
    private static int NumberIn(string words) => Math.Max(0, words.AsSpan().IndexOfAnyInRange('0', '9'));
}
