namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

public sealed class QuestSeasonEndPopupDesign : PopupDesign<QuestSeasonEndPopup>
{
    protected override QuestSeasonEndPopup Design(UiNode canvas)
    {
        var popup = new QuestSeasonEndPopup();
        canvas.Add(new UiNode("Page")
        {
            ViewModel(out QuestSeasonEndViewModel vm).Out(out var controller),
            new FadeEntrance(),
            SeasonStage.Create().Bind(() => vm.TierLevel, (SeasonShore shore, int tier) => shore.Tier = tier),
            Shrinking(Text("", Lettering.Result with { Size = 124, LineHeight = 0.92f }, Colors.Ink, At.UpperLeft, wrap: true)).Size(500, 420)
                .Anchor(At.UpperLeft, 44, -40).BindValue(() => vm.Title),
            new UiNode("Sheet")
            {
                SheetGround(),
                new UiColumn { Padding = new Padding(SheetMargin, 126, SheetMargin, SheetMargin), Spacing = 32 },
                new UiNode("Tier")
                {
                    new UiShape { Color = Colors.Ink, Corners = new Corners(86, 30), Border = 8, BorderColor = Colors.Bone, TakesInput = false },
                    Text("", Lettering.Number with { Size = 38 }, Colors.Mist, At.Middle).Top(44, 32).BindValue(() => vm.TierReachedText),
                    Row(24,
                        Text("", Lettering.Heading with { Size = 52 }, Colors.Bone).BindValue(() => vm.TierTitle),
                        Text("", Lettering.Title with { Size = 84 }, Colors.Lantern).BindValue(() => vm.TierName)).Fit().Anchor(At.Bottom, 0, 16),
                }.Size(776, 188).Anchor(At.Top, At.Top, 0, 100).Free(),
                RewardBox.Create().BindReward(() => vm.Reward),
                Button("", large: true).BindValue(() => vm.CloseButtonText).BindClick("Close").Named("Close"),
            }.Bottom(604),
        }.Fill());
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(QuestSeasonEndPopup popup) =>
        popup.Show(new QuestSeasonEndReward { GachaName = "SeasonReward", GachaLevel = 4, TierLevel = 4, SeasonId = "Winter" }, null);
}
