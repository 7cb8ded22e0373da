namespace Ashmere.Content.Screens;

using Ashmere.Model;
using Ashmere.StoryEngine;
using Ashmere.Test;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

public sealed class RewardPopupDesign : PopupDesign<RewardPopup>
{
    protected override RewardPopup Design(UiNode canvas)
    {
        canvas.Add(Picture(null).Fill().Beyond().With(new FadeEntrance()).Named("Sky").Out(out UiImage sky));
        canvas.Add(new UiNode("Content") { new FadeEntrance { LeavesFirst = true } }.Fill().Out(out var content));
        content.Add(new UiNode("Scene")
        {
            ChestLight.Create().Anchor(At.Middle, 0, -200).Out(out var light),
            ChestShow.Create(-524, out var chest),
        }.Fill());
        light.Get<ChestLight>()!.Chest = chest;
        content.Add(Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink.WithAlpha(0.55f)).Bottom(560).Beyond().Named("Ground"));
        content.Add(new UiNode("Hands") { new UiHitArea(), new GachaSwipeCapture().Out(out var hands), new UiButton().Out(out var beside) }.Fill().Beyond());
        content.Add(new UiNode("Reward")
        {
            ViewModel(out RewardViewModel vm).Out(out var controller),
            Column(8,
                Text("", Lettering.Display, Colors.Bone, At.Middle).BindValue(() => vm.Title),
                Localized(Text("", Lettering.Subheading, Color.Hex("#CDEDE2"), At.Middle), "RewardPopup.TurnCards").Out(out var hint)).Top(170, 70, 40),
            new UiNode("Cards").Fill().BindList(() => vm.Items, RewardCard.Of, renew: true).Out(out var cards),
        }.Fill());
        content.Add(Localized(Button("", large: true), "RewardPopup.OpenChest").Bottom(128, 92, 120).TestId(UIElements.RewardPopup.Action.OpenRewards).Out(out var open));
        content.Add(Button("", large: true).Named("RevealCards").Bottom(128, 92, 120).TestId(UIElements.RewardPopup.Action.RevealRewards).Out(out var reveal));
        content.Add(Button("", large: true).Named("CloseReward").Bottom(128, 92, 120).TestId(UIElements.RewardPopup.Action.Ok).Out(out var close));
        close.Add(new StoryAwareUIElement { DriveButtonInteractive = GameFeature.ExitGacha });
        var popup = new RewardPopup
        {
            SortOnTopDepth = true,
            Controller = controller,
            GachaCardContainer = cards,
            Sky = sky,
            Chest = chest,
            CardHint = hint,
            OpenChestButton = open.Get<UiButton>()!,
            RevealAllButton = reveal.Get<UiButton>()!,
            RevealAllCaption = reveal.GetBelow<UiText>()!,
            CloseButton = close.Get<UiButton>()!,
            CloseButtonCaption = close.GetBelow<UiText>()!,
            GetPlaces = count => chest.IsThere ? CardPlaces.Around(count) : CardPlaces.InLight(count),
            SpawnPlace = new CardPlace(new Vector2(0, -190), 0.2f),
            CollectionPlace = new Vector2(-216, -870),
            // Whoever taps on sees his cards all the same.
            ChestFirstCardSpawnSec = 0.2f,
        };
        hands.BackgroundTap.Add(popup.OnBackgroundClick);
        beside.Clicked.Listen(popup.OnBackgroundTap);
        return popup;
    }

    protected override void Preview(RewardPopup popup)
    {
        var game = PreviewGame.Current;
        var player = game.Player.Player;
        game.Pipeline.ExecuteCommand(new OpenStashCommand(player, $"{Guid.NewGuid()}", "Preview", "GoldenStash", MissionType.Stash, 1, 0, 0, 0));
        popup.Initialize(game.Pipeline, player, null, RewardPopupType.Basic, collectAllRewards: false);
    }
}
