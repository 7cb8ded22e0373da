namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.Model.Map;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class BaitPopupDesign : PopupDesign<BaitPopup>
{
    private const float Margin = 36;

    /// <summary>Of a cost that the player can't pay: red that can be read on the button.</summary>
    private static readonly Color s_short = Color.Hex("#8E1226");

    protected override BaitPopup Design(UiNode canvas)
    {
        var popup = new BaitPopup { UserColor = Color.Hex("#D5ECE2"), NonUserColor = Colors.White, HasEnoughAmmoLabelColor = Colors.Ink, NotEnoughAmmoLabelColor = s_short };
        var sheet = Sheet();
        sheet.Get<UiColumn>()!.Padding = default;
        sheet.Get<UiColumn>()!.Spacing = 0;
        sheet.Add(ViewModel(out BaitViewModel vm).Out(out var controller));
        sheet.Add(Inspector(vm).Out(out var inspector));
        sheet.Add(Leaderboard(vm).Out(out var leaderboard));
        sheet.Add(MapEncounterPopupDesign.Choice(out var selector, Margin));
        canvas.Add(BaitStages.Square(out var bells));
        canvas.Add(Shelf(sheet).Out(out ShelfBehaviour shelf));
        // A tap on the guests is none beside the page.
        shelf.Background!.Owner.Get<UiShape>()!.TakesInput = false;
        // The list begins below the edge of the screen.
        shelf.Get<RoomFor>()!.Content = inspector.Rect();
        (popup.Content, popup.Selector, popup.BottomShelf, popup.Leaderboard, popup.Bells) = (controller, selector, shelf, leaderboard, bells);
        return popup;
    }

    protected override void Preview(BaitPopup popup)
    {
        var game = PreviewGame.Current;
        var bait = new BaitModel(0, 0, Guid.Empty, "BaitNormal", "1", game.Pipeline.Time, DifficultyLevel.Normal);
        var point = new MissionPoint { Id = "1", RegionId = "1", BaitItemId = bait.ItemId, Type = MissionType.Bait };
        point.Update(game.Pipeline.Time, Ged.Instance, game.Player.Player, 1);
        popup.Initialize(
            bait, point, default, game.Player, null, game.Guilds, game.PlayerInfo, null, null, game.Pipeline);
    }

    private static UiNode Inspector(BaitViewModel vm)
    {
        var inspector = new UiNode("Inspector")
        {
            new UiColumn { Padding = new Padding(Margin, SheetMargin, Margin, 24), Spacing = 22 },
            Row(22,
                new UiNode("Stone")
                {
                    new UiShape { Corners = new Corners(56, 18), Border = 6, BorderColor = Colors.Ink, TakesInput = false },
                    new UiColumn { Align = At.Middle, Stretch = false },
                    Icon(Icons.Bait, 52),
                    Localized(Text("", Lettering.Label with { Size = 22 }), "Item.Level"),
                    Text("", Lettering.Number with { Size = 42, Font = Fonts.Title(800) }).BindValue(() => vm.MissionLevel),
                }.Size(124, 146).BindColor(() => vm.DifficultyColor),
                Column(4,
                    Text("", Lettering.Title).BindKey(() => vm.BaitItemId, "{0}.Name"),
                    Text("", Lettering.Body, Colors.Ash, wrap: true).BindValue(() => vm.Description),
                    Text("", Lettering.Label, Colors.Ash).BindValue(() => vm.DifficultyTextValue)).Grow(),
                IconButton(Icons.Info).Named("RulesButton").BindClick("ShowRulesAndInfo"),
                IconButton(Icons.Close).Named("CloseButton").BindClick("Close")),
            Result(vm),
            new UiNode("Loadout")
            {
                new UiRow { Padding = new Padding(0, 10, 0, 0), Spacing = 20 },
                Choice("Companion").BindObject(() => vm.CurrentCompanion, item => Held(item!, "ChangeCompanion", "CompanionDetails")),
                Choice("Weapon").BindObject(() => vm.CurrentWeapon, item => Held(item!, "ChangeWeapon", "WeaponDetails")),
                Column(12,
                    Supply().With(new UiButton()).BindClick("ChangeThrowable").Out(out var thrown),
                    Supply().With(new UiButton()).Named("HealButton").Out(out var food)).Grow(),
            }.Size(0, 158).BindActive(() => vm.ShowCombatInfo),
            Row(24,
                Text("", Lettering.Body, Colors.Ash, wrap: true).BindValue(() => vm.InfoHeal).Grow(),
                Localized(Button("", ButtonKind.Third, costIcon: Icons.Food, cost: "1"), "MapEncounterPopup.Heal").BindClick("Heal")).BindActive(() => vm.ShowHeal),
            Row(20,
                Button("", costIcon: Icons.Ammo, cost: "0", large: true).Named("FightButton").Grow().BindClick("Fight")
                    .BindInteractable(() => vm.ActiveFightButton).Out(out var fight),
                new UiNode("Tries")
                {
                    new UiShape { Color = Colors.Sand, Corners = new Corners(28, 18), TakesInput = false },
                    new UiColumn { Padding = new Padding(16, 22, 16, 0), Spacing = 12 },
                    Row(8).BindList(() => vm.Stages, MapEncounterPopupDesign.Stage),
                    Shrinking(Text("", Lettering.Number with { Size = 31 }), 20).Size(0, 38).BindValue(() => vm.Expires),
                }.Size(276, 128)),
        };
        thrown.Find("Picture")!.BindImage(() => vm.ThrowableIcon);
        thrown.Find("Amount")!.BindValue(() => vm.ConsumableAmount);
        food.Find("Picture")!.BindImage(() => vm.MedkitsIcon);
        food.Find("Amount")!.BindValue(() => vm.MedkitsAmount);
        food.BindInteractable(() => vm.ShowHeal).BindClick("Heal");
        food.BindColor(() => vm.ShowHeal, Colors.Moss, Colors.Sand);
        fight.Find("Label")!.BindValue(() => vm.FightButtonText);
        fight.Find("Cost")!.BindValue(() => vm.Cost).BindColor(() => vm.AmmoLabelColor).BindActive(() => vm.ShowsCost);
        fight.GetAllBelow<UiImage>()[0].Owner.BindActive(() => vm.ShowsCost);
        return inspector;
    }

    private static UiNode Result(BaitViewModel vm) => new UiNode("Result")
    {
        new UiShape { Color = Colors.Ink, Corners = new Corners(48, 22), TakesInput = false },
        new UiNode("Score")
        {
            new UiColumn { Padding = new Padding(34, 22, 0, 0), Spacing = 8 },
            Text("", Lettering.Label, Colors.Mist).BindValue(() => vm.ScoreLabel),
            Text("", Lettering.Display with { Size = 88, LineHeight = 0.9f }, Colors.Bone).BindValue(() => vm.Score),
            BarOnDark(0, Colors.Lantern, 18).Bind(() => vm.NextLevelUnit, (Bar bar, float share) => bar.Share = share),
            Text("", Lettering.Label, Colors.Bone).BindValue(() => vm.NextLevelLabel),
        }.Fill(0, 0, 364, 0),
        new UiNode("Prize")
        {
            new UiHitArea(),
            new UiButton(),
            Picture(null).Size(250, 250).Anchor(At.Top, At.Top, 0, 30).BindImage(() => vm.PackIcon),
            new UiNode("Label")
            {
                new UiShape { Color = Colors.Lantern, Corners = new Corners(20, 12), Footing = 6, FootingColor = Colors.LanternFoot, TakesInput = false },
                Shrinking(Text("", Lettering.Heading with { Size = 38 }, align: At.Middle), 24).Fill(8, 0, 8, 6).BindValue(() => vm.RewardLevelLabel),
            }.Bottom(58, 18),
        }.Named("RewardsButton").Size(330, 222).Anchor(At.Right, At.Right, -14).BindClick("ShowRewards"),
    }.Size(0, 222);

    private static UiNode Choice(string name) => new UiNode(name).Size(352, 148);

    /// <summary>A card lying on its side, to be exchanged with a tap.</summary>
    private static UiNode Held(ItemViewModel item, string change, string inspect) => new UiNode("Held")
    {
        new UiNode("Face")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(48, 18) }.Out(out var face),
            new UiButton(),
            new UiNode("Sky")
            {
                new UiShape { Corners = new Corners(42, 0, 0, 12), TakesInput = false }.Out(out var sky),
                new UiMask(),
                Shape(Color.White, 55).Size(110, 110).Anchor(At.Top, At.Top, 0, -18).Out(out var sun),
                Picture(null).Size(150, 165).Anchor(At.Bottom, At.Bottom, 0, -8).BindImage(() => item.Icon),
            }.Span(At.LowerLeft, At.UpperLeft, 6, 6, -148, 6),
            Shrinking(Text("", Lettering.Subheading with { Size = 40, Font = Fonts.Title(800) }, Colors.Bone), 18).Size(174, 46).Anchor(At.LowerLeft, 162, 62)
                .BindKey(() => item.Id, "{0}.Name"),
            Icon(Icons.Power, 30, Colors.Lantern).Anchor(At.LowerLeft, 162, 24),
            Text("", Lettering.Number with { Size = 38 }, Colors.Bone).Size(90, 42).Anchor(At.LowerLeft, 194, 18).BindValue(() => item.ItemLevel),
            Icon(Icons.Info, 38, Colors.Bone).Anchor(At.LowerRight, -16, 20).BindImage(() => item.ClassSign),
            new UiNode("Tired")
            {
                new UiShape { Color = Colors.Ink.WithAlpha(0.8f), Corners = 12, TakesInput = false },
                Text("", Lettering.Number with { Size = 32 }, Colors.Bone, At.Middle).Fill(),
            }.Span(At.LowerLeft, At.UpperLeft, 6, 50, -148, 54).BindFatigue(() => item.Fatigue),
        }.Fill().BindClick(change),
        IconButton(Icons.Info, size: 64).Anchor(At.UpperRight, At.UpperRight, 12, 24).BindClick(inspect),
        new HeldCard { Face = face, Sky = sky, Sun = sun.Get<UiShape>()! },
    }.Fill().Bind(() => item.Rarity, (HeldCard card, ItemRarity rarity) => card.Rarity = rarity);

    private static UiNode Supply() => new UiNode("Supply")
    {
        new UiShape { Color = Colors.Sand, Corners = 20 },
        Picture(null).Size(76, 84).Anchor(At.Left, 8, 0),
        Text("", Lettering.Number with { Size = 42, Font = Fonts.Title(800) }).Fill(92, 0, 8, 0).Named("Amount"),
    }.Size(0, 68);

    private static UiNode Leaderboard(BaitViewModel vm) => new UiNode("Leaderboard")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(36, 0) },
        new UiColumn { Padding = new Padding(0, 10, 0, 40) },
        Column().BindList(() => vm.BaitPlayers, Player),
        Column().BindActive(() => vm.NotInTopList).BindList(() => vm.YourPositionBaitPlayer, Player),
    }.BindActive(() => vm.ShowLeaderboard);

    private static UiNode Player(BaitViewModel.BaitPlayer player) => new UiNode("Player")
    {
        new UiShape { Color = Colors.White },
        new UiButton(),
        new UiRow { Padding = new Padding(40, 0, 40, 0), Spacing = 16 },
        Text("", Lettering.Heading with { Size = 36 }, Colors.Ash).Size(62, 44).BindValue(() => player.Rank),
        Avatar(null, 1, 58).BindPortrait(() => player.Portrait),
        Shrinking(Text("", Lettering.Heading with { Size = 36 }), 24).Size(0, 44).Grow().BindValue(() => player.Name),
        Icon(Icons.Bait, 34, Colors.LanternFoot).BindActive(() => player.IsFounder),
        Shrinking(Text("", Lettering.Number with { Size = 30 }, Colors.Ash, At.Right), 20).Size(250, 40).BindValue(() => player.GuildName),
        Text("", Lettering.Heading with { Size = 40 }, align: At.Right).Size(146, 44).BindValue(() => player.ScoreText),
        Shape(Colors.Sand).Bottom(2).Free(),
    }.Size(0, 74).BindColor(() => player.IsUser).BindClick("LeaderboardEntryClick");
}
