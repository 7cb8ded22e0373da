using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Ashmere.UX.ViewModel;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class QuestsAndBattlePassPopupDesign : PopupDesign<QuestsAndBattlePassPopup>
{
    private static readonly Color s_sun = Color.Hex("#FFF6DC"), s_pale = Color.Hex("#FFE7A8");

    private static readonly VectorIcon s_halfSun = new VectorIcon("half sun").Fill("M0 24A12 12 0 0 1 24 24Z");

    // As wide as a category, whose lower corners they share.
    private static readonly VectorIcon s_hills = new VectorIcon("hills")
        .Fill("M0 21.35 5.88 19.1 12.24 21.55 18.61 19.59 24 21.35V22.82A1.18 1.18 0 0 1 22.82 24H1.18A1.18 1.18 0 0 1 0 22.82Z");
    private static readonly VectorIcon s_meadow = new VectorIcon("meadow")
        .Fill("M0 22.73 7.84 21.35 16.16 22.82 24 21.75V22.82A1.18 1.18 0 0 1 22.82 24H1.18A1.18 1.18 0 0 1 0 22.82Z");

    protected override QuestsAndBattlePassPopup Design(UiNode canvas)
    {
        var popup = new QuestsAndBattlePassPopup();
        canvas.Add(new UiNode("Content") { ViewModel(out QuestsAndBattlePassViewModel vm).Out(out var controller), Page(
            Row(16,
                Localized(Text("", Lettering.Display with { Size = 84 }, Colors.Bone), "QuestsAndBattlePassPopup.QuestTab.Title").Grow(),
                IconButton(Icons.Close).BindClick("OnCloseClicked").Named("CloseButton")).Top(96, 44, PageMargin),
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
                Scroll(new UiNode("Quests")
                {
                    new UiColumn { Padding = new Padding(PageMargin, 40, PageMargin, 80), Spacing = 26 },
                    Row(20).BindList(() => vm.Categories, Category),
                    Text("", Lettering.Body with { Size = 34 }, Colors.Ash, wrap: true).BindValue(() => vm.Description),
                    Column(26).BindList(() => vm.Items, Quest),
                }).Fill(),
            }.Fill(0, 170, 0, 0)) }.Fill());
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(QuestsAndBattlePassPopup popup)
    {
        CommandPipeline pipeline = PreviewGame.Current.Pipeline;
        var quests = new QuestsModel
        {
            QuestsCategoryToQuestsProgressMap =
            {
                ["Daily"] = Sample("Daily", ("WinThree", 3, false), ("Headshots", 7, false), ("OpenStashes", 4, true), ("Daily.All", 1, false)),
                ["Evening"] = Sample("Evening", ("Evening.Many", 12, false)),
            },
        };
        popup.Initialize(new QuestsAndBattlePassController { Player = new PlayerModel { QuestsModel = quests }, Pipeline = pipeline });

        QuestsCategoryData Sample(string name, params ReadOnlySpan<(string Id, int Count, bool Claimed)> items)
        {
            var category = new QuestsCategoryData { UIName = name, ExpiryTime = (StoryManager.Instance.Pipeline?.Time ?? 0) + 372 * 60_000 };
            foreach ((string id, int count, bool claimed) in items)
            {
                Quests row = Ged.Instance.Get<Quests>(id);
                var chest = new QuestsProgressGachaModel { PreferredGachaName = row.GachaPlayerLevelDependent, PreferredGachaLevel = 1 };
                category.QuestsProgress.Add(new QuestsProgressModel { QuestId = id, Id = id, Count = count, Target = row.Count, Claimed = claimed, QuestsProgressGachaModel = chest });
            }

            return category;
        }
    }

    private static UiNode Category(QuestCategoryViewModel category) => new UiNode("Category")
    {
        new UiShape { Color = Color.Hex("#5FA9B8"), LowerColor = Color.Hex("#E6E5C7"), Corners = new Corners(74, 24), Shadow = SmallShadow },
        Day().BindActive(() => category.IsEvening, negate: true),
        Evening().BindActive(() => category.IsEvening),
        new UiNode("Ring") { new UiShape { Color = Color.Clear, Corners = new Corners(80, 30), Ring = 8, RingColor = Colors.Ink, TakesInput = false } }.Fill(-6).BindActive(() => category.IsSelected),
        Text("", Lettering.Title with { Size = 60 }).Top(70, 40, 36).BindValue(() => category.LocalizedTitle).BindColor(() => category.IsEvening, Colors.Bone, Colors.Ink),
        Chip("", Icons.Timer, dark: true).Fit(height: false).Anchor(At.LowerLeft, 24, 24).BindTimer(() => category.ExpiryTime),
        Badge().Anchor(At.UpperRight, -14, -14).BindValue(() => category.NotificationCount).BindActive(() => category.HasNotifications),
    }.Size(490, 300).BindClick("OnQuestCategoryClicked");

    private static UiNode Day() => new UiNode("Day")
    {
        Shape(s_sun.WithAlpha(0.3f), 100).Size(200, 200).Anchor(At.UpperRight, -40, -46),
        Shape(s_sun, 66).Size(132, 132).Anchor(At.UpperRight, -74, -80),
        Icon(s_hills, 490, Color.Hex("#86A565")).Anchor(At.LowerLeft),
        Icon(s_meadow, 490, Color.Hex("#5F8E6C")).Anchor(At.LowerLeft),
    }.Fill();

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

    private static UiNode Quest(QuestViewModel quest) => new UiNode("Quest")
    {
        new UiShape { Corners = new Corners(74, 24), Shadow = SmallShadow, TakesInput = false },
        new UiRow { Padding = new Padding(40, 20, 30, 20), Spacing = 30, Align = At.Left },
        Shape(Colors.Sand, new Corners(74, 24)).Fill().Free().BindActive(() => quest.IsClaimed),
        new UiNode("Sign")
        {
            new UiShape { Corners = new Corners(72, 24), TakesInput = false },
            Icon(Icons.Quests, 82, Colors.Bone).Anchor(At.Middle).BindActive(() => quest.IsClaimed, negate: true)
                .Bind(() => quest.Quest.QuestHook, (UiImage sign, string hook) => sign.Sprite = Sign(hook)),
            Icon(Icons.Check, 82, Colors.Bone).Anchor(At.Middle).BindActive(() => quest.IsClaimed),
        }.Size(144, 166).BindColor(() => quest.IsClaimed, Colors.Mere, Colors.Ink),
        Column(16,
            Text("", Lettering.Subheading with { Size = 48 }, wrap: true).BindValue(() => quest.LocalizedDescription).BindColor(() => quest.IsClaimed, Colors.Ash, Colors.Ink),
            Row(20, Bar(0).Grow().Bind(() => quest.StepsCompletion, (Bar bar, float share) => bar.Share = share), Text("", Lettering.Number with { Size = 42 }).BindValue(() => quest.StepsText)).BindActive(() => quest.IsUnderway),
            Row(0, Localized(Button("").Size(340, 100), "QuestsAndBattlePassPopup.Collect").BindClick("OnQuestClaimClicked")).BindActive(() => quest.CanClaim)).Grow(),
        Picture(null).Size(220, 220).BindImage(() => quest.Chest).BindColor(() => quest.IsClaimed, Colors.White.WithAlpha(0.35f), Colors.White),
    }.Size(0, 276).Bind(() => quest.CanClaim, (UiShape face, bool ready) => face.Color = ready ? Colors.Lantern : Colors.White);

    private static VectorIcon Sign(string hook) => hook switch
    {
        QuestHook.WinBattle => Icons.Damage,
        QuestHook.KillEnemy => Icons.Encounter,
        QuestHook.HeadshotKill => Icons.Headshot,
        QuestHook.GrenadeKill => Icons.Grenade,
        QuestHook.ClearStash => Icons.Stash,
        QuestHook.ClearMission => Icons.Infested,
        QuestHook.UpgradeCard => Icons.Cards,
        QuestHook.LeaveRescuee => Icons.Survivor,
        _ => Icons.Quests,
    };
}
