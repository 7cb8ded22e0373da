/*
 * Builds the popup that shows one item in full: its subject on a stage before a sun in the colours
 * of its rarity, and a sheet with stats, talents, copies and the upgrade button. Design makes the
 * popup and the nodes that need its handlers, Stage builds the scenery and gives the popup its 3D
 * parts, and Fill lays the rows onto the sheet. They share one ItemDetailsViewModel, and the
 * bindings to it keep the tree current. Stat, Talent and Enemy are templates for the lists in
 * Fill.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.StoryEngine;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class ItemDetailsPopupDesign : PopupDesign<ItemDetailsPopup>
{
    /// <summary>
    /// Both are heights above the lower edge of the stage. The subject stands at Foot - 40 = 750, a
    /// little lower than Foot, and Sun = 1360 is the middle of the sun, to which the haze, the glow
    /// and the buttons for previous and next keep their distance.
    /// </summary>
    private const float Foot = 790, Sun = 1360;

    protected override ItemDetailsPopup Design(UiNode canvas)
    {
        // A wide window goes on showing the cards beside it.
        var popup = new ItemDetailsPopup { Additive = true };
        // Made here because its click needs the popup, while Fill knows just the view model. Fill
        // puts it on the sheet and binds its "Cost" child.
        var upgrade = Localized(Button("", ButtonKind.Pay, costIcon: Icons.Coin, cost: "1", large: true), "ItemDetailsPopup.Upgrade").Does(popup.OnUpgradeClick)
            .Named("UpgradeButton").LessonTarget(HighlightTarget.UpgradeButton);
        var sheet = Sheet(24);
        sheet.Get<Standing>()!.Whole = true;
        // Even with dims: 0 the shelf brings a "Dimmer" node, which the next step looks up by
        // name. That node has to move to the canvas before "Details" is added, so that it lies
        // under the stage and doesn't catch taps meant for it.
        var shelf = Shelf(sheet, dims: 0).Out(out ShelfBehaviour behaviour);
        // Below the stage, so that only a tap beside it closes the details.
        shelf.Find("Dimmer")!.Transform.SetParent(canvas.Transform, keepWorld: false);
        // The order matters twice. The view model is created by the first entry and used by Stage
        // right after it, and later children lie over earlier ones: the sheet over the scenery,
        // and the round buttons over both.
        canvas.Add(new UiNode("Details")
        {
            ViewModel(out ItemDetailsViewModel vm).Out(out var controller),
            Stage(vm, popup, sheet),
            shelf,
            IconButton(Icons.Back, dark: true).Does(popup.OnPreviousClicked).Named("PreviousButton").Anchor(At.LowerLeft, PageMargin, Sun - 88)
                .DrivenBy(GameFeature.ItemDetailsNextPrev),
            IconButton(Icons.Next, dark: true).Does(popup.OnNextClicked).Named("NextButton").Anchor(At.LowerRight, -PageMargin, Sun - 88).DrivenBy(GameFeature.ItemDetailsNextPrev),
            IconButton(Icons.Photo, dark: true).Does(popup.OnPhotoboothClicked).Named("PhotoboothButton").Anchor(At.UpperLeft, PageMargin, -190).Out(out var photobooth),
            IconButton(Icons.Close).Does(popup.OnCloseClick).Named("CloseButton").LessonTarget(HighlightTarget.ExitButton).Anchor(At.UpperRight, -PageMargin, -190),
        }.Fill());
        var next = Localized(Button("", ButtonKind.Second, Icons.Up), "ItemDetailsPopup.NextUpgrade").Does(popup.OnNextUpgradeClicked).Named("NextUpgradeButton");
        // Runs after the tree above, which creates the view model, and after Stage, which has
        // already put the milestone on the same sheet.
        Fill(sheet, vm, next, upgrade);
        behaviour.StaysForLessons = false;
        (popup.Controller, popup.Shelf, popup.UpgradeButton, popup.PhotoboothButton) = (controller, behaviour, upgrade.Get<UiButton>()!, photobooth.Get<UiButton>()!);
        return popup;
    }

    protected override void Preview(ItemDetailsPopup popup)
    {
        var game = PreviewGame.Current;
        // The preview opens on the last hero of the list, so the preview's player needs at least
        // one.
        var heroes = game.Player.FilterItemsWith(Ged.Instance, ItemType.Hero);
        popup.BindItem(heroes[^1], game.Player.Player, game.Pipeline, heroes, false, false, true, null);
    }

    /// <summary>A low sun behind the card's subject, in the inks of its rarity.</summary>
    private static UiNode Stage(ItemDetailsViewModel vm, ItemDetailsPopup popup, UiNode sheet)
    {
        // The milestone is made before the glow because UpgradeGlow.Create takes both it and the
        // sparks. The popup gets hero place, turntable and glow, and so can fill the stage and
        // play the upgrade without searching the tree.
        UiNode subject = CardStage.Create(out var hero, out var turntable, out var sparks), stone = NewLevel(vm);
        var glow = UpgradeGlow.Create(sparks, stone);
        (popup.HeroPlace, popup.Turntable, popup.UpgradeEffect) = (hero, turntable, glow);
        // However high the sheet is.
        sheet.Add(stone.Anchor(At.Top, At.Bottom).Free());
        // From back to front: ground, sky, a shade at the top, two discs of the sun with haze
        // across them, hills, glow and subject. The sky ends at 0.44 of the height in the same
        // colour that the ground has, so no seam shows between them.
        return new UiNode("Stage")
        {
            Shape(Colors.Ink).Fill().Beyond(Yielding.Whole).Named("Ground")
                .Bind(() => vm.Item.Rarity, (UiShape ground, ItemRarity rarity) => ground.Color = RarityColors.Of((int)rarity).Bottom),
            Shape(Colors.Ink).Span(new(0, 0.44f), At.UpperRight).Beyond(Yielding.Whole).Named("Sky").Bind(
                () => vm.Item.Rarity,
                (UiShape sky, ItemRarity rarity) => (sky.Color, sky.LowerColor) = (RarityColors.Of((int)rarity).Top, RarityColors.Of((int)rarity).Bottom)),
            Shape(Colors.Ink.WithAlpha(0.4f), lower: Colors.Ink.WithAlpha(0)).Top(620).Beyond(Yielding.Whole),
            Disc(940, 0.16f), Disc(700, 1), Haze(700, Sun - 138, 16), Haze(608, Sun - 211, 22),
            Hills.Create(Hills.Low, Colors.Ink, 1120, Yielding.Whole).Bind(() => vm.Item.Rarity, (UiMask hills, ItemRarity rarity) =>
                hills.Owner.GetAllBelow<UiGraphic>(includeInactive: true).ForEach(hill => hill.Color = RarityColors.Of((int)rarity).Top.Dark(0.8f).WithAlpha(0.75f))),
            new UiNode("Light") { new UiMask(), glow.Anchor(At.Bottom, At.Middle, 0, Sun) }.Fill().Beyond(Yielding.Whole),
            subject.Size(994, 1141).Anchor(At.Bottom, At.Bottom, 0, Foot - 40).Named("Subject"),
        }.Fill();

        // A stripe in the ground's colour that seems to cut through the sun. It has to be wider
        // than the sun at its height: 138 below the middle, the disc of radius 350 is 2 × √(350² -
        // 138²) ≈ 643 wide, and the stripe 700; at 211 below it is about 558 against 608.
        UiNode Haze(float width, float up, float height) => Shape(Colors.White).Size(width, height).Anchor(At.Bottom, At.Middle, 0, up).Named("Haze")
            .Bind(() => vm.Item.Rarity, (UiShape haze, ItemRarity rarity) => haze.Color = RarityColors.Of((int)rarity).Bottom);

        // Half the size as corner radius turns the square into a circle, 470 for the disc of 940.
        // The rarity sets the colour and the caller the alpha, so the wide disc at 0.16 looks like
        // a halo around the solid one.
        UiNode Disc(float size, float alpha) => Shape(Colors.White, size / 2).Size(size, size).Anchor(At.Bottom, At.Middle, 0, Sun).Named("Sun")
            .Bind(() => vm.Item.Rarity, (UiShape sun, ItemRarity rarity) => sun.Color = RarityColors.Of((int)rarity).Sun.WithAlpha(alpha));
    }

    /// <summary>The milestone that stands on the sheet after an upgrade.</summary>
    private static UiNode NewLevel(ItemDetailsViewModel vm)
    {
        var stone = new UiNode("NewLevel")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(125, 0), Border = 10, BorderColor = Colors.Lantern, TakesInput = false },
            new PopIn(),
            Localized(Text("", Lettering.Subheading, Colors.Bone, At.Middle).Top(50, 48), "Item.Level"),
            Text("", Lettering.Result, Colors.Lantern, At.Middle).Top(150, 96).BindValue(() => vm.Item.Item.Level),
        }.Size(250, 290);
        // Off from the start, or the milestone would stand on the sheet before any upgrade. It is
        // reached through the glow, which Stage gives this node.
        stone.Active = false;
        return stone;
    }

    /// <summary>Words are longer than numbers, and have to stay on their plate too.</summary>
    private static UiNode Value()
    {
        var value = Text("", Lettering.Title with { Size = 56 });
        value.Get<UiText>()!.MinFontSize = 30;
        // Stat binds a value's growth to this component, so its binding depends on the component
        // being on this node.
        value.Add(new CountingNumber());
        return value;
    }

    /// <summary>
    /// Puts the rows onto the sheet from top to bottom in the order of the Add calls. Most rows
    /// have a condition in the view model, and one build of the sheet thus serves heroes, weapons
    /// and perks alike: what doesn't apply is switched off, not left out.
    /// </summary>
    private static void Fill(UiNode sheet, ItemDetailsViewModel vm, UiNode next, UiNode upgrade)
    {
        // The name, then a column with level label, pips and strength, then the class sign. The
        // rarity is bound on the column as a whole, since ShowRank changes both the label's colour
        // and the pips inside it. An empty Strength has length 0 and hides its line.
        sheet.Add(Row(20,
            Text("", Lettering.Title with { Size = 84 }).BindKey(() => vm.Item.Id, "{0}.Name"),
            Column(6,
                // The sign of its rarity, as cards bear it.
                Row(12, Text("", Lettering.Number with { Size = 38 }).BindValue(() => vm.Item.LevelRarityTypeLabel), new UiNode("Pips")
                {
                    new UiShape { Color = Colors.Ink, Corners = new Corners(14, 6), TakesInput = false },
                    new UiRow { Padding = new Padding(12, 7, 12, 7), Spacing = 5 },
                    Pip(), Pip(), Pip(), Pip(),
                }.Size(0, 32)),
                Shrinking(Text("", Lettering.Label)).Size(0, 34).BindValue(() => vm.Item.Strength).BindActive(() => vm.Item.Strength.Length)).Grow()
                .Bind(() => vm.Item.Rarity, (UiColumn rank, ItemRarity rarity) => ShowRank(rank.Owner, (int)rarity)),
            new UiNode("Class")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(24, 14), TakesInput = false },
                Icon(Icons.Pistol, 56, Colors.Bone).Anchor(At.Middle).BindImage(() => vm.Item.ClassSign)
            }
                .Size(84, 84).BindActive(() => vm.Item.HasClassIcon)));
        // The same text key as the small grey line below the stats, in another place and size.
        // ShowPerkDescription and ShowItemDescription choose between them, and the text would
        // appear twice if both held.
        sheet.Add(Text("", Lettering.Body, wrap: true).BindKey(() => vm.Item.Id, "{0}.Description").BindActive(() => vm.Item.ShowPerkDescription));
        sheet.Add(Row(12).BindList(() => vm.Item.StatsWithPower, Stat));
        // What a talent says of itself covers this, and no number.
        sheet.Add(Text("", Lettering.Small, Colors.Ash, wrap: true).BindKey(() => vm.Item.Id, "{0}.Description").BindActive(() => vm.Item.ShowItemDescription));
        // Talents on the left and enemies on the right hide independently, by HasTalents and by
        // the count of StrongAgainst. The button for learning goes by two flags:
        // IsAllowedToLevelUp shows it, and CanAffordLevelUp makes it react, so a player who lacks
        // the tokens still sees the price.
        sheet.Add(Row(24,
            Column(12,
                Row(8,
                    Icon(Icons.Gear, 34, Colors.Ash).BindImage(() => vm.TalentLevelUpToken).BindActive(() => vm.HasReachedLevelCapForLevelingUp),
                    Text("", Lettering.Label, Colors.Ash).BindValue(() => vm.TalentHint)),
                Row(12,
                    Row(12).BindList(() => vm.Talents, Talent),
                    Localized(Button("", ButtonKind.Third, costIcon: Icons.Gear, cost: "1"), "ItemDetailsPopup.Learn").Size(0, 92).Named("LearnButton")
                        .LessonTarget(HighlightTarget.UpgradeTalentButton).Out(out var learn)
                        .BindClick("LevelUp").BindInteractable(() => vm.CanAffordLevelUp).BindActive(() => vm.IsAllowedToLevelUp))).Grow().BindActive(() => vm.HasTalents),
            Column(12,
                Row(8, Icon(Icons.Damage, 34, Colors.MossFoot), Localized(Text("", Lettering.Label, Colors.Ash), "CardOrder.Good")),
                Row(14).BindList(() => vm.StrongAgainst, Enemy)).BindActive(() => vm.StrongAgainst.Count)));
        // Four talents and two enemies leave it little room.
        learn.Get<UiRow>()!.Padding = new Padding(18, 0, 18, 8);
        // The button's parts are found by the names that the kit gives them. Price and token
        // follow the view model, because the token can differ from item to item; the hint above
        // the talents shows the same one.
        learn.Find("Cost")!.BindValue(() => vm.LevelUpCost);
        learn.Find("Icon")!.BindImage(() => vm.TalentLevelUpToken);
        // Bound to the same flag as the button for learning, so that the words about the next
        // talent come and go with it.
        sheet.Add(Text("", Lettering.Label, wrap: true).BindValue(() => vm.NextTalent).BindActive(() => vm.IsAllowedToLevelUp));
        // Copies collected towards the next level, as a number and as a bar. The bar starts at 0,
        // and the binding then sets its share from UpgradeProgress.
        sheet.Add(new UiNode("Copies")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(28, 14), TakesInput = false },
            new UiColumn { Padding = new Padding(26, 16, 26, 20), Spacing = 12 },
            Row(
                10, Localized(Text("", Lettering.Label), "ItemDetailsPopup.Copies"),
                Text("", Lettering.Label, Colors.Ash).Grow().BindText("Item.ForLevel", () => vm.Item.NextLevel),
                Text("", Lettering.Number with { Size = 40 }).BindValue(() => vm.Item.Amount)),
            Bar(0, height: 24).Out(out var copies).Bind(() => vm.Item.UpgradeProgress, (Bar bar, float share) => bar.Share = share),
        }.BindActive(() => vm.Item.ProgressVisible));
        // The bar turns from Mere to Lantern under the flag that also shows the upgrade button, so
        // its colour and the button agree.
        copies.Find("Fill")!.BindColor(() => vm.ShowUpgradeButton, Colors.Lantern, Colors.Mere);
        // This button, the plate that tells why there is no upgrade, and the upgrade button each
        // have their own flag. Nothing here keeps them apart, so it is up to the view model which
        // of them show together.
        sheet.Add(next.BindActive(() => vm.ShowNextUpgrade));
        // As large as the button whose place it takes: whoever clicks on there pays for no other card.
        sheet.Add(new UiNode("NoUpgrade")
        {
            new UiShape { Color = Colors.Sand, Corners = new Corners(28, 14), TakesInput = false },
            Text("", Lettering.Body, Colors.Ash, At.Middle, wrap: true).Fill(26, 0, 26, 0).BindValue(() => vm.Item.NoUpgradeText),
        }.Size(0, 128).BindActive(() => vm.ShowUpgradeUnavailableButton));
        upgrade.Find("Cost")!.BindValue(() => vm.Item.UpgradeCost);
        // Sits on the button's upper edge, outside its layout, and hides when the gain is an empty
        // text. The chip with the player's coins at the other corner has no condition of its own
        // and shows whenever the button does.
        upgrade.Add(Chip("", dark: true).Fit(height: false).Anchor(At.UpperRight, At.Right, -28, 2).Free().BindText("ItemDetailsPopup.Experience", () => vm.Item.UpgradeXPGain)
            .BindActive(() => vm.Item.UpgradeXPGain.Length));
        upgrade.Add(Chip("", Icons.Coin, dark: true).Fit(height: false).Anchor(At.UpperLeft, At.Left, 28, 2).Free().BindText("MapEncounterPopup.YouHave", () => vm.Coins));
        sheet.Add(upgrade.BindActive(() => vm.ShowUpgradeButton));
    }

    /// <summary>
    /// Four of these fill the plate in Fill: 12 + 4 × 14 + 3 × 5 + 12 = 95 wide, and 7 + 18 + 7 =
    /// 32 high, the height set there.
    /// </summary>
    private static UiNode Pip() => Shape(Colors.Bone, new Corners(7, 2)).Size(14, 18).Named("Pip");

    /// <summary>
    /// Shows a rarity as a colour and as pips, one more than its number: rank 0 lights one pip and
    /// rank 2 three. From rank 3 on all four are lit, as the loop ends with the pips there are.
    /// </summary>
    private static void ShowRank(SceneObject column, int rank)
    {
        // Looks for a text by type and not by name, so another text placed ahead of the level
        // label in this column could take the colour in its stead.
        column.GetBelow<UiText>()!.Color = RarityColors.Of(rank).Text;
        // Counts every child of the plate as a pip. Shape and row are components of the plate
        // itself and so aren't among them, but a further child node would be.
        var pips = column.Find("Pips")!.Transform.Children;
        for (var i = 0; i < pips.Count; i++)
            pips[i].Owner.Active = i <= rank;
    }

    /// <summary>
    /// One tile for a stat. IsEmphasized changes it as a whole: dark plate, light text, an info
    /// icon, and a hit area over the full tile that sends "Power"; other tiles don't react to a
    /// tap. Beside the value stands either UpgradedValue or, once HasGained holds, the plate with
    /// what was gained, never both. Growth.From may be null, and CountingNumber.Show has to cope
    /// with that.
    /// </summary>
    private static UiNode Stat(ItemViewModel.ItemStats stat) => new UiNode("Stat")
    {
        new UiShape { Corners = new Corners(28, 14), TakesInput = false },
        new UiColumn { Padding = new Padding(14, 14, 12, 14), Spacing = 2 },
        Row(6,
            Icon(Icons.Power, 30).BindImage(() => stat.Icon).BindColor(() => stat.IsEmphasized, Colors.Lantern, Colors.Ash),
            Shrinking(Text("", Lettering.Label), 18).Grow().BindValue(() => stat.Label).BindColor(() => stat.IsEmphasized, Colors.Lantern, Colors.Ash),
            Icon(Icons.Info, 30, Colors.Lantern).BindActive(() => stat.IsEmphasized)),
        Row(8,
            Value().Bind(() => stat.Growth, (CountingNumber number, (string? From, string To) growth) => number.Show(growth.From, growth.To))
                .BindColor(() => stat.IsEmphasized, Colors.Bone, Colors.Ink),
            Text("", Lettering.Number with { Size = 40 }).BindValue(() => stat.UpgradedValue).BindColor(() => stat.IsEmphasized, Colors.Moss, Colors.MossFoot)
                .BindActive(() => stat.HasGained, negate: true),
            // The plate tells it from what the next upgrade would bring.
            new UiNode("Gained")
            {
                new UiShape { Color = Colors.Moss, Corners = 12, TakesInput = false },
                new UiRow { Padding = new Padding(8, 0, 8, 0), Align = At.Middle },
                new PopIn(),
                Text("", Lettering.Number with { Size = 36 }).BindValue(() => stat.Gained),
            }.Size(0, 44).BindActive(() => stat.HasGained)),
        new UiNode("Explain") { new UiHitArea() }.Fill().Free().BindClick("Power").BindActive(() => stat.IsEmphasized),
    }.Size(0, 128).Grow().BindColor(() => stat.IsEmphasized, Colors.Ink, Colors.Sand);

    /// <summary>
    /// The node that takes the tap and the sign that is seen are built apart, both 92 by 104, and
    /// TalentLight.Light joins them. IsNew is bound on the result, since the TalentLight component
    /// comes with that call.
    /// </summary>
    private static UiNode Talent(ItemDetailsViewModel.ModifierView talent)
    {
        var button = new UiNode("Talent") { new UiHitArea(), new UiButton() }.Size(92, 104);
        // The lock and the dark or sandy plate follow IsUnlocked. The talent's own picture follows
        // Icon alone, so the view model decides what lies over the lock of a talent not yet
        // learned.
        var sign = new UiNode("Sign")
        {
            new UiShape { Corners = new Corners(46, 16), Border = 3, BorderColor = Colors.Line, TakesInput = false },
            Icon(Icons.Lock, 48, Colors.Ash).Anchor(At.Middle).BindActive(() => talent.IsUnlocked, negate: true),
            new UiNode("Talent") { new UiImage { Color = Colors.Lantern, TakesInput = false } }.Size(54, 54).Anchor(At.Middle).BindImage(() => talent.Icon),
        }.Size(92, 104).Anchor(At.Middle).BindColor(() => talent.IsUnlocked, Colors.Ink, Colors.Sand);
        return TalentLight.Light(button, sign).LessonItem(() => talent.ModifierId).BindClick("TalentItem")
            .Bind(() => talent.IsNew, (TalentLight light, bool isNew) => light.IsNew = isNew);
    }

    /// <summary>
    /// The name has 120 units under a face of 100 and so may stick out by 10 on either side; longer
    /// names shrink. The hit area covers face and name, and a tap on either sends "Enemy".
    /// </summary>
    private static UiNode Enemy(ItemDetailsViewModel.EnemyView enemy) => new UiNode("Rotling")
    {
        new UiColumn { Spacing = 4, Align = At.Top, Stretch = false },
        new UiHitArea(),
        new UiNode("Face")
        {
            new UiShape { Color = Colors.Slate, LowerColor = Color.Hex("#6C8874"), Corners = new Corners(50, 18), TakesInput = false },
            Picture(null, new Corners(0, 18)).Fill().BindImage(() => enemy.Picture),
        }.Size(100, 100),
        Shrinking(Text("", Lettering.Number with { Size = 24 }, align: At.Middle), 15).Size(120, 28).BindValue(() => enemy.Name),
    }.BindClick("Enemy");
}
