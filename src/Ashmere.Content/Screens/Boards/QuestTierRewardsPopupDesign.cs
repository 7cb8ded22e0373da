using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class QuestTierRewardsPopupDesign : PopupDesign<QuestTierRewardsPopup>
{
    private static readonly Color s_light = Color.Hex("#FFE7A8");

    protected override QuestTierRewardsPopup Design(UiNode canvas)
    {
        var popup = new QuestTierRewardsPopup();
        canvas.Add(Dimmer());
        canvas.Add(new UiNode("Panel")
        {
            ViewModel(out TierRewardsViewModel vm).Out(out var controller),
            new UiShape { Color = Colors.Bone, Corners = new Corners(120, 36), Shadow = LargeShadow },
            new DialogEntrance(),
            new Standing(),
            Shape(Color.Hex("#27485A"), new Corners(120, 0), Color.Hex("#F08A55")).Top(470),
            Shape(s_light, 160).Size(320, 320).Anchor(At.UpperRight, -110, -140),
            Shape(Color.Hex("#5F4756")).Top(100, 400),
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
                Row(10, Icon(Icons.Cards, 50, Colors.Bone), Text("", Lettering.Title with { Size = 60 }, Colors.Bone).BindValue(() => vm.SeasonEndRewards.Cards)).Fit().Anchor(At.Right, -44, 0),
            }.Bottom(292),
        }.Size(960, 1510).Anchor(At.Middle));
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(QuestTierRewardsPopup popup)
    {
        if (StoryManager.Instance.GlobalState is { } session)
            popup.Init(BoardPreview.GetController(session), 4);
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
