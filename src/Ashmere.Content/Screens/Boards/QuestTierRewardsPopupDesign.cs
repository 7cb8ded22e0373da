namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using static Ashmere.Content.Kit;

public sealed class QuestTierRewardsPopupDesign : PopupDesign<QuestTierRewardsPopup>
{
    protected override QuestTierRewardsPopup Design(UiNode canvas)
    {
        var popup = new QuestTierRewardsPopup();
        canvas.Add(Dimmer(0.86f));
        canvas.Add(new UiNode("Panel")
        {
            ViewModel(out TierRewardsViewModel vm).Out(out var controller),
            new UiShape { Color = Colors.Bone, Corners = new Corners(120, 36), Shadow = LargeShadow },
            new DialogEntrance(),
            DuskHills.Sky(470, 120),
            Evening(),
            Picture(null).Size(340, 430).Anchor(At.UpperRight, -100, -24).BindImage(() => vm.Emblem),
            Text("", Lettering.Subheading, Colors.Bone).Size(500, 50).Anchor(At.UpperLeft, 48, -44).BindValue(() => vm.TierTitle),
            Text("", Lettering.Display with { Size = 84 }, Colors.Bone, At.UpperLeft, wrap: true).Size(500, 190).Anchor(At.UpperLeft, 48, -104).BindValue(() => vm.TierName),
            IconButton(Icons.Close).Anchor(At.UpperRight, -28, -28).BindClick("Close").Named("Close"),
            Column(20).Top(688, 498, 32).BindList(() => vm.BoardRewards, Board),
            new UiNode("End")
            {
                new UiShape { Color = Colors.Ink, Corners = new Corners(0, 36) },
                Picture(null).Size(280, 280).Anchor(At.LowerLeft, 30, 60).BindImage(() => vm.SeasonEndRewards.RewardInfo.Icon),
                Column(14,
                    Text("", Lettering.Heading, Colors.Bone).BindValue(() => vm.SeasonEndRewards.RewardInfo.Title),
                    Row(10, Icon(Icons.Timer, 36, Colors.Lantern), Text("", Lettering.Number, Colors.Mist).BindValue(() => vm.BoardTimer))).Size(416, 110).Anchor(At.Left, 334, 0),
                Row(10, Icon(Icons.Cards, 50, Colors.Bone), Text("", Lettering.Title with { Size = 60 }, Colors.Bone).BindValue(() => vm.SeasonEndRewards.Cards))
                    .Fit().Anchor(At.Right, -44, 0),
                IconButton(Icons.Info, dark: true, size: 80).BindClick("ShowTooltip").Named("Info").Anchor(At.UpperRight, At.Middle, -80, 0),
            }.Bottom(292),
        }.Size(960, 1510).Anchor(At.Middle));
        // It stands on Ink, half.
        canvas.Find("Info")!.Get<UiShape>()!.Color = Colors.Slate;
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(QuestTierRewardsPopup popup)
    {
        if (StoryManager.Instance.GlobalState is { } session)
            popup.Init(BoardPreview.GetController(session), 4);
    }

    private static UiNode Evening()
    {
        var evening = new UiNode("Evening") { new UiMask() }.Top(470);
        foreach (var part in (ReadOnlySpan<UiNode>)
            [
                .. DuskHills.Sun(160, 690, 300),
                DuskHills.Hill(DuskHills.Far, 120, 760, 150), DuskHills.Hill(DuskHills.Far, 560, 640, 120), DuskHills.Hill(DuskHills.Far, 930, 700, 158),
                DuskHills.Hill(DuskHills.Near, 330, 1100, 100), DuskHills.Hill(DuskHills.Near, 800, 1200, 96),
            ])
            evening.Add(part);
        return evening;
    }

    private static UiNode Board(BoardRewardEntryViewModel board) => new UiNode("Board")
    {
        new UiShape { Corners = new Corners(66, 22) },
        new UiRow { Padding = new Padding(18, 0, 40, 0), Spacing = 20 },
        Picture(null).Size(206, 206).BindImage(() => board.RewardInfo.Icon).BindColor(() => board.IsLocked, new Color(0.6f, 0.6f, 0.6f), Color.White),
        Column(14,
            Text("", Lettering.Heading).BindValue(() => board.RewardInfo.Title),
            Row(10, Icon(Icons.Check, 40, Colors.Mere).BindActive(() => board.IsCompleted), Icon(Icons.Lock, 36, Colors.Ash).BindActive(() => board.IsLocked),
                Text("", Lettering.Number, Colors.Ash).BindValue(() => board.Progress))).Grow(),
        Icon(Icons.Cards, 50), Text("", Lettering.Title with { Size = 60 }).BindValue(() => board.Cards),
    }.Size(0, 216).Bind(() => board.State, (UiShape face, BoardRewardEntryViewModel.BoardState state) => face.Color = state switch
    {
        BoardRewardEntryViewModel.BoardState.Completed => Color.Hex("#D5ECE2"),
        BoardRewardEntryViewModel.BoardState.Current => Colors.Lantern,
        _ => Colors.Sand,
    });
}
