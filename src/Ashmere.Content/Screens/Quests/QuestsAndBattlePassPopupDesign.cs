/*
 * Builds the popup that holds the quests and the battle pass on two tabs. Design makes the tree
 * once and binds it to the view model, whose values then decide which tab, category and card state
 * shows, while taps go to handlers by name. Quest cards come from Task; Quest sets the rewards
 * beside the text, and BigQuest sets them on a shore below for evening categories. SeasonLights
 * draws the battle pass. Preview feeds the same popup a sample player, with quest targets, chests
 * and milestones read from the game's content.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.UX.ViewModel;
using Korvane.Sdk.ModelFramework;
using static Ashmere.Content.Kit;

public sealed class QuestsAndBattlePassPopupDesign : PopupDesign<QuestsAndBattlePassPopup>
{
    /// <summary>
    /// The head starts at 44 and is 96 high, so it ends at 140, and the tabs stand right on the
    /// sheet. Moving the head means changing this too.
    /// </summary>
    private const float SheetTop = 140;
    /// <summary>
    /// Shared by the sample player, the quest chests and the pass rewards, so that the preview
    /// agrees with itself.
    /// </summary>
    private const int SampleLevel = 12;

    private static readonly Color s_sun = Color.Hex("#FFF6DC"), s_pale = Color.Hex("#FFE7A8"), s_candle = Color.Hex("#FFE2A0");

    private static readonly VectorIcon s_halfSun = new VectorIcon("half sun").Fill("M0 24A12 12 0 0 1 24 24Z");

    // As wide as a category, whose lower corners they share.
    private static readonly VectorIcon s_hills = new VectorIcon("hills")
        .Fill("M0 21.35 5.88 19.1 12.24 21.55 18.61 19.59 24 21.35V22.82A1.18 1.18 0 0 1 22.82 24H1.18A1.18 1.18 0 0 1 0 22.82Z");
    private static readonly VectorIcon s_meadow = new VectorIcon("meadow")
        .Fill("M0 22.73 7.84 21.35 16.16 22.82 24 21.75V22.82A1.18 1.18 0 0 1 22.82 24H1.18A1.18 1.18 0 0 1 0 22.82Z");

    protected override QuestsAndBattlePassPopup Design(UiNode canvas)
    {
        var popup = new QuestsAndBattlePassPopup();
        // Made ahead of the tree because it is needed twice: in the head, and in the quest cards,
        // whose Collect button hands it to the claim handler.
        var tabs = new UiNode("Tabs") { new UiRow { Spacing = 8, Align = At.LowerLeft } }.Size(0, 96).Grow();
        // The view model has to come first in the tree, since the bindings after it capture vm.
        // They take lambdas and not values, so that they can be read again when the view model
        // changes.
        canvas.Add(new UiNode("Content")
        {
            ViewModel(out QuestsAndBattlePassViewModel vm).Out(out var controller),
            Page(
                SeasonLights.Sky().BindActive(() => vm.IsBattlePassTabSelected),
                new UiNode("Head")
                {
                    new UiRow { Spacing = 20, Align = At.UpperLeft }, tabs.BindList(() => vm.ActiveTabs, Tab),
                    IconButton(Icons.Close).BindClick("OnCloseClicked").Named("CloseButton")
                }
                    .Top(96, 44, PageMargin),
                new UiNode("Sheet") { new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) } }.Fill(0, SheetTop, 0, 0).BindActive(() => vm.IsQuestTabSelected),
                new UiNode("Quests").BindObject(() => vm.QuestTab, tab => Quests(tab, tabs)).Fill(0, SheetTop, 0, 0).BindActive(() => vm.IsQuestTabSelected).Out(out var quests),
                new UiNode("Lights").BindObject(() => vm.BattlePassTab.SelectedCategory, pass => SeasonLights.Pass(pass!)).Fill(0, SheetTop, 0, 0)
                    .BindActive(() => vm.IsBattlePassTabSelected)),
        }.Fill());
        (popup.MviController, popup.QuestPage) = (controller, quests);
        return popup;
    }

    protected override void Preview(QuestsAndBattlePassPopup popup)
    {
        var game = PreviewGame.Current;
        // Expiry times are set relative to this, so the preview's timers don't run out as the
        // calendar moves on.
        var now = game.Pipeline.Time;
        // The pass is filed under the id of an item, and the inventory holds 21 of that same id.
        // The two have to match.
        var player = new PlayerModel
        {
            Level = SampleLevel,
            Inventory = [new ItemModel { Id = "Candle", Amount = 21 }],
            QuestsModel = new QuestsModel
            {
                QuestsCategoryToQuestsProgressMap =
                {
                    ["Daily"] = Sample("Daily", ("WinThree", 3, false), ("Headshots", 7, false), ("OpenStashes", 4, true), ("Daily.All", 1, false)),
                    ["Evening"] = Sample("Evening", ("Evening.Many", 60, true)),
                },
            },
            BattlePassModel = new BattlePassModel { BattlePassProgressItemIdToBattlePassProgressMap = { ["Candle"] = Lights() } },
        };
        // References and controller share one player and one pipeline, so a tap in the preview
        // acts on the sample that is shown. The canvas is looked up below the popup's owner, so
        // the tree must stand by now.
        popup.Init(new QuestsAndBattlePassReferences(
            game.Pipeline, player, new QuestsAndBattlePassController { Player = player, Pipeline = game.Pipeline, Content = game.Content }, popup.Owner.GetBelow<Canvas>()));

        // Builds one category from short tuples. The time left is 372 minutes in milliseconds, or
        // 6 hours and 12 minutes.
        QuestsCategoryData Sample(string name, params ReadOnlySpan<(string Id, int Count, bool Claimed)> items)
        {
            var category = new QuestsCategoryData { UIName = name, ExpiryTime = now + 372 * 60_000 };
            foreach ((var id, var count, var claimed) in items)
            {
                var row = Ged.Instance.Get<Quests>(id);
                // Each id has to name a row in the quest table, which supplies the target and the
                // chest. How far a sample quest seems to be thus depends on that table: a count of
                // 3 is complete where the row asks for 3.
                var chest = new QuestsProgressGachaModel { SeedId = id, PreferredGachaName = row.GachaPlayerLevelDependent, PreferredGachaLevel = SampleLevel };
                category.QuestsProgress.Add(new QuestsProgressModel
                {
                    QuestId = id, Id = id, Count = count, Target = row.Count, Claimed = claimed, QuestsProgressGachaModel = chest
                });
            }

            return category;
        }

        // Turns the first configured battle pass into progress, one model for each configured
        // milestone. It needs at least one pass, and that pass needs its milestones. A free reward
        // counts as claimed below 10 items: a milestone at 9 is claimed, one at 10 is not. In
        // milliseconds, the expiry lies 67 days and 20 hours ahead.
        BattlePassProgressModel Lights()
        {
            var config = game.Content.GetContent<BattlePassConfig[]>("BattlePassConfig")[0];
            return new BattlePassProgressModel
            {
                Id = config.Id,
                ExpiryTime = now + 5_860_800_000,
                PlayerLevel = SampleLevel,
                BattlePassProgress = config.Milestones!.ConvertAll(step => new BattlePassMilestoneModel
                {
                    Id = step.Id, FreePassMilestoneId = $"{step.Id}Free", PremiumPassMilestoneId = $"{step.Id}Premium",
                    FreePassRewards = Reward(step.FreePassGachaPlayerLevelDependent), PremiumPassRewards = Reward(step.PremiumPassGachaPlayerLevelDependent),
                    FreePassMilestoneClaimed = step.TotalNumberOfProgressItems < 10,
                }),
            };

            // Takes null as well, and passes it on as the name.
            static GachaModel Reward(string? name) => new(name, SampleLevel, GachaSource.InitBattlePass, 0, false);
        }
    }

    /// <summary>
    /// The selected tab can't be tapped again. The title starts empty and is filled by its binding.
    /// </summary>
    private static UiNode Tab(QuestsAndBattlePassTabViewModel tab) => Kit.Tab("Tab", "", new UiButton())
        .BindValue(() => tab.LocalizedTitle).BindInteractable(() => tab.IsSelected, negate: true).BindClick("OnTabClicked").BindTarget(() => tab.UiTargetName)
        .With(Badge().BindValue(() => tab.NotificationCount).BindActive(() => tab.HasNotifications));

    /// <summary>
    /// The selected category binds its items to two columns, one of small cards and one of big
    /// ones, and IsEvening shows just one of them. A change to how items are listed has to be made
    /// in both.
    /// </summary>
    private static UiNode Quests(QuestTabViewModel tab, UiNode tabs) => Scroll(new UiNode("Quests")
    {
        new UiColumn { Padding = new Padding(PageMargin, 40, PageMargin, 80), Spacing = 38 },
        new UiNode("Categories") { new UiGrid { CellSize = new(490, 300), Spacing = 20, RowSpacing = 30 } }.BindList(() => tab.Categories, Category),
        new UiNode("Category") { new UiColumn() }.BindObject(() => tab.SelectedCategory, category => Column(26,
            Text("", Lettering.Body with { Size = 34 }, Colors.Ash, wrap: true).BindValue(() => category!.LocalizedDescription),
            Column(26).BindList(() => category!.Items, quest => Quest(quest, tabs)).BindActive(() => category!.IsEvening, negate: true),
            Column(26).BindList(() => category!.Items, quest => BigQuest(quest, tabs)).BindActive(() => category!.IsEvening))),
        new UiNode("Tomorrow") { new UiColumn() }.BindObject(() => tab.NextLantern, lantern => NextLantern(lantern!)).BindActive(() => tab.ShowsNextLantern),
    }).Fill();

    /// <summary>
    /// Looks like a quest card that can be claimed, and is as high as one: 276 is the 236 of the
    /// box around a card's sign, plus a padding of 20 above and below.
    /// </summary>
    private static UiNode NextLantern(BattlePassMilestoneViewModel lantern) => new UiNode("Lantern")
    {
        new UiShape { Color = s_candle, LowerColor = Colors.Lantern, Corners = new Corners(74, 24), Shadow = SmallShadow, TakesInput = false },
        new UiRow { Padding = new Padding(40, 20, 30, 20), Spacing = 30, Align = At.Left },
        new UiNode("Sign")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(72, 24), TakesInput = false },
            Icon(Icons.Candle, 82, Colors.Lantern).Anchor(At.Middle)
        }.Size(144, 166),
        Text("", Lettering.Subheading with { Size = 48 }, wrap: true).BindValue(() => lantern.MissingTokens).Grow(),
        ComingRewards.Row(() => lantern.FreeRewards.Items, 220),
    }.Size(0, 276);

    /// <summary>
    /// Day and evening pictures are both in the card, and IsEvening picks one. The ring lies 6
    /// outside the card, so its corners are 6 larger, 80 and 30 against 74 and 24, and run
    /// parallel. The size has to equal the cell size of the grid in Quests, and its width the 490
    /// of the hills in Day.
    /// </summary>
    private static UiNode Category(QuestCategoryViewModel category) => new UiNode("Category")
    {
        new UiShape { Color = Color.Hex("#5FA9B8"), LowerColor = Color.Hex("#E6E5C7"), Corners = new Corners(74, 24), Shadow = SmallShadow },
        Day().BindActive(() => category.IsEvening, negate: true),
        Evening().BindActive(() => category.IsEvening),
        new UiNode("Ring") { new UiShape { Color = Color.Clear, Corners = new Corners(80, 30), Ring = 8, RingColor = Colors.Ink, TakesInput = false } }.Fill(-6)
            .BindActive(() => category.IsSelected),
        Text("", Lettering.Title with { Size = 60 }).Top(70, 40, 36).BindValue(() => category.LocalizedTitle).BindColor(() => category.IsEvening, Colors.Bone, Colors.Ink),
        Clock().Fit(height: false).Anchor(At.LowerLeft, 24, 24).BindTimer(() => category.ExpiryTime),
        Badge().Anchor(At.UpperRight, -14, -14).BindValue(() => category.NotificationCount).BindActive(() => category.HasNotifications),
    }.Size(490, 300).BindClick("OnQuestCategoryClicked");

    private static UiNode Clock()
    {
        var clock = Chip("", Icons.Timer, dark: true);
        // Recolors the image found below the chip, the timer icon. A chip without an image would
        // fail here.
        clock.GetBelow<UiImage>()!.Color = Colors.Lantern;
        return clock;
    }

    /// <summary>
    /// Glow and sun share a center, 140 from the right and 146 from the top: 40 + 100 and 74 + 66,
    /// 46 + 100 and 80 + 66.
    /// </summary>
    private static UiNode Day() => new UiNode("Day")
    {
        Shape(s_sun.WithAlpha(0.3f), 100).Size(200, 200).Anchor(At.UpperRight, -40, -46),
        Shape(s_sun, 66).Size(132, 132).Anchor(At.UpperRight, -74, -80),
        Icon(s_hills, 490, Color.Hex("#86A565")).Anchor(At.LowerLeft),
        Icon(s_meadow, 490, Color.Hex("#5F8E6C")).Anchor(At.LowerLeft),
    }.Fill();

    /// <summary>
    /// Sky, glow and ground add up to the card's height: 135 + 105 + 60 = 300. The sky ends in the
    /// color the glow begins with, so no seam shows. Suns and reflections are centered 140 from the
    /// right edge, as in 52 + 88 and 60 + 80, and both suns rest on the ground's upper edge at 60.
    /// </summary>
    private static UiNode Evening() => new UiNode("Evening")
    {
        Shape(Color.Hex("#27485A"), new Corners(74, 0), Color.Hex("#A6606A")).Top(135),
        Shape(Color.Hex("#A6606A"), default, Color.Hex("#F08A55")).Top(105, 135),
        Icon(s_halfSun, 260, s_pale.WithAlpha(0.16f)).Anchor(At.LowerRight, -10, 60),
        Icon(s_halfSun, 176, s_pale).Anchor(At.LowerRight, -52, 60),
        Shape(Color.Hex("#5F4756"), new Corners(0, 24)).Bottom(60),
        Shape(s_pale, 5).Size(160, 10).Anchor(At.LowerRight, -60, 38),
        Shape(s_pale, 5).Size(100, 10).Anchor(At.LowerRight, -90, 16),
    }.Fill();

    private static UiNode Quest(QuestViewModel quest, UiNode tabs)
    {
        // Task links its button to the rewards but doesn't add them to the card, so that is done
        // here. The claim handler must get the very node that is on screen. With a size of 220, a
        // chest is 220 wide and a single thing 220 * 0.4 = 88.
        var rewards = ComingRewards.Row(() => quest.Rewards.Items, 220);
        return Task(quest, rewards, tabs).With(rewards.BindAlpha(() => quest.IsClaimed, yes: 0.35f, no: 1));
    }

    /// <summary>Its chest waits at the shore.</summary>
    private static UiNode BigQuest(QuestViewModel quest, UiNode tabs)
    {
        var rewards = ComingRewards.Row(() => quest.Rewards.Items, 560);
        // The shore is the evening picture on a larger scale. Its strips fill the 820: the glow
        // starts at 380, 2 under the end of the sky, and ends at 620, where the ground of 200
        // begins. The rewards stand 40 above the bottom, in front of the suns, because they are
        // added last.
        return Column(26,
            Task(quest, rewards, tabs),
            new UiNode("Shore")
            {
                Shape(Color.Hex("#27485A"), new Corners(74, 0), Color.Hex("#A6606A")).Top(382),
                Shape(Color.Hex("#A6606A"), default, Color.Hex("#F08A55")).Top(240, 380),
                Icon(s_halfSun, 900, s_pale.WithAlpha(0.16f)).Anchor(At.Bottom, 0, 200),
                Icon(s_halfSun, 660, s_pale).Anchor(At.Bottom, 0, 200),
                Shape(Color.Hex("#5F4756"), new Corners(0, 24)).Bottom(200),
                rewards.Size(560, 560).Anchor(At.Bottom, 0, 40).BindAlpha(() => quest.IsClaimed, yes: 0.35f, no: 1),
            }.Size(0, 820));
    }

    /// <summary>
    /// One card serves three states. Underway shows the bar and the steps, claimable shows the
    /// Collect button on a candle-colored face, and claimed lays a sand sheet over the face and
    /// swaps the sign for a check. The sheet is freed from the row, where it would otherwise take
    /// up a place beside the sign and the text.
    /// </summary>
    private static UiNode Task(QuestViewModel quest, UiNode rewards, UiNode tabs) =>
        new UiNode("Quest")
        {
            new UiShape { Corners = new Corners(74, 24), Shadow = SmallShadow, TakesInput = false },
            new UiRow { Padding = new Padding(40, 20, 30, 20), Spacing = 30, Align = At.Left },
            Shape(Colors.Sand, new Corners(74, 24)).Fill().Free().BindActive(() => quest.IsClaimed),
            // All are of one height, but for those with a long text.
            new UiNode
            {
                new UiNode("Sign")
                {
                    // Has no color of its own here; the binding on the sign sets it, Mere once
                    // claimed and Ink before.
                    new UiShape { Corners = new Corners(72, 24), TakesInput = false },
                    Icon(Icons.Quests, 82, Colors.Bone).Anchor(At.Middle).BindActive(() => quest.IsClaimed, negate: true)
                        .Bind(() => quest.Quest.QuestHook, (UiImage sign, string hook) => sign.Sprite = QuestBoardArt.SignOf(hook)),
                    Icon(Icons.Check, 82, Colors.Bone).Anchor(At.Middle).BindActive(() => quest.IsClaimed),
                }.Size(144, 166).Anchor(At.Middle).BindColor(() => quest.IsClaimed, Colors.Mere, Colors.Ink),
            }.Size(144, 236),
            Column(16,
                Text("", Lettering.Subheading with { Size = 48 }, wrap: true).BindValue(() => quest.LocalizedDescription).BindColor(() => quest.IsClaimed, Colors.Ash, Colors.Ink),
                Row(
                    20, Bar(0).Grow().Bind(() => quest.StepsCompletion, (Bar bar, float share) => bar.Share = share),
                    Text("", Lettering.Number with { Size = 42 }).BindValue(() => quest.StepsText)).BindActive(() => quest.IsUnderway),
                Row(0, Localized(Button("").Size(340, 100), "QuestsAndBattlePassPopup.Collect").BindLink("OnQuestClaimClicked", rewards, tabs))
                    .BindActive(() => quest.CanClaim)).Grow(),
        }.Bind(() => quest.CanClaim, (UiShape face, bool ready) => (face.Color, face.LowerColor) = ready ? (s_candle, Colors.Lantern) : (Colors.White, Colors.White));
}
