using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;
using Ashmere.UX.ViewModel;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class QuestsAndBattlePassPopupDesign : PopupDesign<QuestsAndBattlePassPopup>
{
    private static readonly Color s_pale = Color.Hex("#FFE2A0");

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
        PreviewGame game = PreviewGame.Current;
        var quests = new QuestsAndBattlePassController();
        quests.Initialize(game.Player.Player, game.Pipeline);
        popup.Initialize(quests);
    }

    /// <summary>The hour of its quests, from plain shapes.</summary>
    private static UiNode Category(QuestCategoryViewModel category) => new UiNode("Category")
    {
        new UiShape { Corners = new Corners(74, 18), BorderColor = Colors.Ink, Shadow = SmallShadow },
        Shape(s_pale, 70).Size(140, 140).Anchor(At.UpperRight, -50, -60),
        Text("", Lettering.Title with { Size = 60 }, Colors.Bone).Top(70, 40, 36).BindValue(() => category.LocalizedTitle),
        Chip("", Icons.Timer, dark: true).Fit(height: false).Anchor(At.LowerLeft, 24, 24).BindTimer(() => category.ExpiryTime),
    }.Size(0, 300).Grow().BindClick("OnQuestCategoryClicked")
        .Bind(() => category.UIName, (UiShape sky, string name) => (sky.Color, sky.LowerColor) = name == "Daily" ? (Color.Hex("#4E96A6"), Color.Hex("#86A565")) : (Color.Hex("#27485A"), Color.Hex("#F08A55")))
        .Bind(() => category.IsSelected, (UiShape sky, bool selected) => sky.Border = selected ? 10 : 0);

    private static UiNode Quest(QuestViewModel quest) => new UiNode("Quest")
    {
        new UiShape { Corners = new Corners(74, 18), Shadow = SmallShadow, TakesInput = false },
        new UiRow { Padding = new Padding(40, 20, 30, 20), Spacing = 30, Align = At.Left },
        new UiNode("Sign")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(72, 18), TakesInput = false },
            Icon(Icons.Quests, 70, Colors.Bone).Anchor(At.Middle).BindActive(() => quest.IsClaimed, negate: true),
            Icon(Icons.Check, 70, Colors.Bone).Anchor(At.Middle).BindActive(() => quest.IsClaimed),
        }.Size(144, 166),
        Column(16,
            Text("", Lettering.Subheading, wrap: true).BindValue(() => quest.LocalizedDescription),
            Row(20, Bar(0).Grow().Bind(() => quest.StepsCompletion, (Bar bar, float share) => bar.Share = share), Text("", Lettering.Number).BindValue(() => quest.StepsText)).BindActive(() => quest.IsUnderway),
            Localized(Button(""), "QuestsAndBattlePassPopup.Collect").BindClick("OnQuestClaimClicked").BindActive(() => quest.CanClaim)).Grow(),
        Picture(null).Size(220, 220).BindImage(() => quest.Chest),
    }.Size(0, 276).Bind(() => quest.CanClaim, (UiShape face, bool ready) => face.Color = ready ? Colors.Lantern : Colors.White);
}
