namespace Ashmere.Content.Screens;

using Ashmere.Map;
using Ashmere.Model;
using Ashmere.StoryEngine;
using Ashmere.Test;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.UX.Mvi;
using static Ashmere.Content.Kit;

public sealed class MapEncounterPopupDesign : PopupDesign<MapEncounterPopup>
{
    private const float FaceWidth = 104;

    /// <summary>Of a cost that the player can't pay: red that can be read on the button.</summary>
    private static readonly Color s_short = Color.Hex("#8E1226");

    protected override MapEncounterPopup Design(UiNode canvas)
    {
        var popup = new MapEncounterPopup { HasEnoughAmmoLabelColor = Colors.Ink, NotEnoughAmmoLabelColor = s_short };
        // Names members of whichever card is shown.
        ItemViewModel card = null!;
        UiNode hero = Card("Hero", popup.OnChooseCompanionButtonClicked, popup.OnCompanionDetailsButtonClicked).LessonTarget(HighlightTarget.HeroCard),
            weapon = Card("Weapon", popup.OnChooseWeaponButtonClicked, popup.OnWeaponDetailsButtonClicked).LessonTarget(HighlightTarget.WeaponCard),
            throwable = Card("Throwable");
        throwable.Find("Throwable")!.Add(new UiButton { Clicked = { popup.OnChooseThrowableButtonClicked } });
        popup.CompanionNote = hero.Find("Note")!.Get<UiText>()!;
        weapon.Find("Note")!.BindValue(() => card.Strength);
        throwable.Find("Note")!.BindText("MapEncounterPopup.YouHave", () => card.Item.Amount);
        var sheet = Sheet(26,
            Mission(popup),
            new UiNode("Loadout") { new UiRow { Padding = new Padding(0, 14, 0, 0), Spacing = 126, Align = At.Top }, hero, weapon, throwable },
            Choice(out var selector),
            Text("", Lettering.Body, Colors.Rot, At.Middle, wrap: true).Out(out UiText obstacle),
            Row(24,
                Column(4,
                    Text("", Lettering.Body, Colors.Ash, wrap: true).Out(out UiText healAdvice),
                    Text("", Lettering.Label, Colors.Ash).Out(out UiText food)).Grow(),
                Localized(Button("", ButtonKind.Third, costIcon: Icons.Food, cost: "1"), "MapEncounterPopup.Heal").Does(popup.OnHealClicked)
                    .Out(out var heal)).Out(out UiRow healInfo),
            PaidInAmmunition("MapEncounterPopup.Fight").Does(popup.OnFightButtonClicked).Named("FightButton").LessonTarget(HighlightTarget.FightButton)
                .HeldBackBy(RiggedFeature.DisableCombatEntry).TestId(UIElements.MapEncounterPopup.Action.Fight).Out(out var fight),
            PaidInAmmunition("MapRaiderEncounterPopup.HealAndFight").Does(popup.OnHealAndFightClicked).Named("HealAndFightButton").Out(out var healAndFight));
        canvas.Add(Shelf(sheet).Out(out ShelfBehaviour shelf));
        popup.BottomShelf = shelf;
        popup.MissionController = sheet.Find("Mission")!.Get<MviController>()!;
        (popup.CurrentCompanionCard, popup.CurrentWeaponCard, popup.CurrentThrowableCard, popup.Selector) = (
            hero.Get<MviController>()!, weapon.Get<MviController>()!, throwable.Get<MviController>()!, selector);
        (popup.FightButton, popup.MissionTotalCostLabel, popup.Obstacle) = (fight.Get<UiButton>()!, fight.Find("Cost")!.Get<UiText>()!, obstacle);
        (popup.HealInfo, popup.HealAdvice, popup.FoodLabel) = (healInfo.Owner, healAdvice, food);
        (popup.HealButton, popup.HealTotalCostLabel) = (heal.Get<UiButton>()!, heal.Find("Cost")!.Get<UiText>()!);
        (popup.HealAndFight, popup.HealAndFightCostLabel) = (healAndFight, healAndFight.Find("Cost")!.Get<UiText>()!);
        return popup;
    }

    protected override void Preview(MapEncounterPopup popup)
    {
        var game = PreviewGame.Current;
        popup.BindItem(PreviewMarker.Create(MissionType.InfestedSite, MapMarkerType.InfestedSite), null, game.Player, null, null, null, game.Pipeline, false, null);
    }

    /// <summary>The sign alone says little to whoever sees his first fight.</summary>
    private static UiNode PaidInAmmunition(string textId)
    {
        var button = Localized(Button("", costIcon: Icons.Ammo, cost: "1", large: true), textId);
        var word = Localized(Text("", Lettering.Button with { Size = 36 }, Colors.Ink), "Ammo.Name");
        button.Get<PressLook>()!.Marks.Add(word.Get<UiText>()!);
        return button.With(word);
    }

    private static UiNode Mission(MapEncounterPopup popup)
    {
        var node = new UiNode("Mission")
        {
            ViewModel(out MapEncounterPopup.MissionViewModel vm),
            new UiColumn { Spacing = 22 },
            Row(24,
                new UiNode("Stone")
                {
                    new UiShape { Corners = new Corners(62, 18), Border = 6, BorderColor = Colors.Ink, TakesInput = false },
                    new UiColumn { Align = At.Middle, Stretch = false },
                    Icon(Icons.Encounter, 52).BindImage(() => vm.Badge),
                    // Without it the number looks like the difficulty, which is told below.
                    Localized(Text("", Lettering.Label with { Size = 22 }), "Item.Level"),
                    Text("", Lettering.Number with { Size = 42, Font = Fonts.Title(800) }).BindValue(() => vm.InfoLevel),
                }.Size(124, 146).BindColor(() => vm.MarkerBGColor),
                Column(6,
                    Text("", Lettering.Title).BindValue(() => vm.Heading),
                    Text("", Lettering.Body, Colors.Ash, wrap: true).BindValue(() => vm.Subheading)).Grow(),
                IconButton(Icons.Story, word: "MapEncounterPopup.Story").Named("StorylineDetails").BindActive(() => vm.IsStoryline).BindClick("OnStorylineDetailsClick"),
                IconButton(Icons.WrongPlace, word: "MapEncounterPopup.Report").Does(popup.ReportBadPoint).BindActive(() => vm.CanReport),
                IconButton(Icons.Close).Does(popup.OnCloseButtonClicked)),
            Row(12,
                Chip("", Icons.Cards).BindActive(() => vm.IsRarityAboveCommon)
                    .Bind(() => vm.InfoRarity, (UiText chip, string rarity) => chip.Text = TextHelpers.Capitalize(rarity)),
                Chip("", Icons.Timer).BindActive(() => vm.IsTimerVisible).BindValue(() => vm.Timer).BindColor(() => vm.TimerBackgroundColor)
                    .With(new UiHitArea()).BindClick("Timer")).BindActive(() => vm.HasNotes),
            Row(22,
                Text("", Lettering.Label).BindText("MapEncounterPopup.Stage", () => vm.StageNumbers),
                Row(8).Grow().BindList(() => vm.Stages, Stage),
                // They lead to it.
                Picture(null).Size(76, 76).BindImage(() => vm.RewardPackIcon)).LessonTarget(HighlightTarget.InfestationTier).BindActive(() => vm.IsInfestedSite),
            Row(24,
                Row(26).Grow().BindList(() => vm.Enemies, Enemy),
                new UiNode("Reward")
                {
                    new UiShape { Color = Colors.Sand, Corners = new Corners(28, 14), TakesInput = false },
                    new UiRow { Padding = new Padding(14, 0, 26, 0), Spacing = 10, Align = At.Left },
                    Icon(Icons.Survivor, 96).BindActive(() => vm.IsRewardSurvivor),
                    Picture(null).Size(110, 110).BindImage(() => vm.CustomRewardViewModel.CardArt).BindActive(() => vm.IsRewardSurvivor, negate: true),
                    Text("", Lettering.Number with { Size = 28 }, Colors.Ash).BindValue(() => vm.CustomRewardNote),
                }.Size(0, 140).BindActive(() => vm.HasCustomReward)),
            new UiNode("Powers")
            {
                Power(Colors.Rot, "MapEncounterPopup.Rotlings.Power", false, out var rotlings).Anchor(At.UpperLeft),
                Power(Colors.Mere, "MapEncounterPopup.You", true, out var cards).Anchor(At.UpperRight),
                // Between both, it says what comes of them.
                Chip("").Fit(height: false).Anchor(At.Top).BindColor(() => vm.MarkerBGColor).BindValue(() => vm.DifficultyText),
                // Each colour is as long as its share of both.
                Bar(0, color: Colors.Rot, ground: Colors.Mere, height: 24).Bottom(24).Bind(() => vm.RotlingShare, (Bar bar, float share) => bar.Share = share),
                new UiHitArea(),
                new UiButton(),
            }.Size(0, 84).BindClick("Power"),
        };
        rotlings.BindValue(() => vm.RotlingPower);
        cards.BindValue(() => vm.CardPower);
        return node;
    }

    /// <summary>One of two powers that meet.</summary>
    private static UiNode Power(Color color, string textId, bool powerFirst, out UiNode power)
    {
        var text = Localized(Text("", Lettering.Subheading with { Size = 34 }, color), textId);
        var number = Row(4, Icon(Icons.Power, 36, color), Text("", Lettering.Title with { Size = 52 }, color).Out(out power));
        return Row(18, powerFirst ? number : text, powerFirst ? text : number).Fit();
    }

    internal static UiNode Stage(MapEncounterPopup.MissionViewModel.Stage stage) => new UiNode("Stage")
    {
        new UiShape { Corners = new Corners(12, 5), TakesInput = false },
        new UiNode("Now") { new UiShape { Color = Colors.Lantern, Corners = new Corners(12, 5), Border = 4, BorderColor = Colors.Ink, TakesInput = false } }
            .Fill(-2).BindActive(() => stage.Current),
    }.Size(0, 28).Grow().BindColor(() => stage.Done, Colors.Mere, Colors.Line);

    private static UiNode Enemy(MapEncounterPopup.RotlingEncounterViewModel enemy) => new UiNode("Column")
    {
        new UiColumn { Spacing = 8, Align = At.Top, Stretch = false },
        Face(enemy),
        Shrinking(Text("", Lettering.Number with { Size = 24 }, align: At.Middle), 15).Size(FaceWidth + 20, 28).BindValue(() => enemy.Name),
    };

    private static UiNode Face(MapEncounterPopup.RotlingEncounterViewModel enemy) => new UiNode("Enemy")
    {
        new UiShape { Color = Colors.Slate, LowerColor = Color.Hex("#6C8874"), Corners = new Corners(52, 21) },
        new UiNode("Ring") { new UiShape { Color = Color.Clear, Corners = new Corners(52, 21), Ring = 5, RingColor = Colors.Lantern, TakesInput = false } }
            .Fill().BindActive(() => enemy.IsHushling),
        Picture(null, new Corners(0, 21)).Fill().BindImage(() => enemy.Icon),
        Mark().BindActive(() => enemy.TeamIsEffective).Anchor(At.UpperRight, At.UpperRight, 10, 8),
    }.Size(FaceWidth, FaceWidth).BindClick("Enemy");

    /// <summary>The sign of <see cref="ExtraDamage"/>, as the card bears it that does it to them.</summary>
    private static UiNode Mark() => new UiNode("Mark")
    {
        new UiShape { Color = Colors.Ink, Corners = 13, Border = 3, BorderColor = Colors.Bone, TakesInput = false },
        Icon(Icons.Damage, 32, Colors.Moss).Anchor(At.Middle),
    }.Size(46, 46);

    private static UiNode Card(string name, Action? choose = null, Action? inspect = null)
    {
        // What is thrown has no power of its own.
        var face = ItemCard.InHand(null!, strong: choose != null).Named(name);
        if (choose != null)
        {
            ItemViewModel item = null!;
            ItemCard.Resting(face, item);
            face.Add(ItemCard.Signs(item, damage: false));
            face.Add(ExtraDamage(item));
            face.Add(Localized(FootBand(Icons.Lock), "Item.Lent").BindActive(() => item.IsForceEquippedInfoVisible));
            face.Add(new UiButton { Clicked = { choose } });
            // Whoever wonders at a card that he didn't choose reads why in place of the rest.
            var note = face.Find("Note")!.BindActive(() => item.ChangeIsBlocked, negate: true);
            note.Parent!.AddChild(Localized(Text("", Lettering.Number with { Size = 26 }, Colors.Lantern), "Item.Lent")
                .Span(At.LowerLeft, At.LowerRight, 12, -33, 12, 3, At.LowerLeft).BindActive(() => item.ChangeIsBlocked));
        }

        if (inspect != null)
            face.Add(IconButton(Icons.Info, size: 68).Does(inspect).Named($"Inspect{name}Button").Anchor(At.UpperRight, At.UpperRight, 10, 12));
        return new UiNode($"{name}Card") { ViewModel<ItemViewModel>(out _), face.Fill() }.Size(232, 324);
    }

    /// <summary>Against some of those who are there.</summary>
    private static UiNode ExtraDamage(ItemViewModel item) => Localized(FootBand(Icons.Damage, Colors.Moss), "CardOrder.Good").BindActive(() => item.IsGoodForTheFight);

    /// <summary>Ends where the card's name begins, and covers the signs there.</summary>
    private static UiNode FootBand(VectorIcon icon, Color? color = null)
    {
        var band = TeamWeaponSelectionPopupDesign.Band(icon, "", color).Top(54, 198, 8);
        band.Get<UiShape>()!.Color = Colors.Ink;
        band.Get<UiRow>()!.Padding = new Padding(10, 0, 10, 0);
        band.GetBelow<UiText>()!.MinFontSize = 22;
        return band;
    }

    /// <param name="controller">Shows the cards.</param>
    /// <param name="margin">Of a sheet that has none itself: the cards pass below its edges.</param>
    internal static UiNode Choice(out MviController controller, float margin = 0) => new UiNode("Selector")
    {
        ViewModel(out MapEncounterPopup.SelectorViewModel vm).Out(out controller),
        new UiNode("Order").Top(46, 0, margin).BindObject(() => vm.Order, ItemCard.Order),
        ScrollAcross(new UiNode("Cards") { new UiGrid { CellSize = new(232, 324), Spacing = 24, Columns = 1000, Padding = new Padding(10 + margin, 20, 10 + margin, 0) } }
            .BindLongList(() => vm.List, Choosable, ItemCard.Placeholder())).Bottom(350).Out(out ScrollView cards),
        new SelectorKeys { Cards = cards },
    }.Size(0, 404);

    private static UiNode Choosable(ItemViewModel item) => TeamWeaponSelectionPopupDesign.GreyIfUnfit(new UiNode("Choice")
    {
        new UiButton(),
        new UiGroup(),
        TeamWeaponSelectionPopupDesign.Ring(item),
        // A tap chooses the card; an arrow would promise an upgrade.
        ItemCard.Resting(ItemCard.Captioned(item, strong: true), item).Fill(),
        ExtraDamage(item),
        ItemCard.Signs(item, damage: false),
        ItemCard.Cost(item),
    }.Size(232, 324), item).LessonItem(() => item.Id).BindClick("Select");
}
