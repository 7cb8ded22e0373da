namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

/// <summary>A film of the fight, what sharing it brings, and the ways to do so.</summary>
public sealed class ShareMissionPopupDesign : PopupDesign<ShareMissionPopup>
{
    private const float Foot = 640, FootMargin = 44;

    protected override ShareMissionPopup Design(UiNode canvas)
    {
        var popup = new ShareMissionPopup { SortOnTopDepth = true };
        canvas.Add(Dimmer(0.8f));
        var share = Column(20,
            Localized(Button("", icon: Icons.Send, large: true), "ShareMissionPopup.Button.ShareHighlight").Named("ShareHeadShotButton").Does(popup.OnShareHeadShot),
            Localized(Button("", ButtonKind.Second, Icons.Video), "ShareMissionPopup.Button.ShareFullVideo").Named("ShareFullButton").Does(popup.OnShareFullVideo),
            Localized(Button("", ButtonKind.Third), "ShareMissionPopup.Button.BackToMap").Named("CloseButton").Does(popup.OnCloseClicked));
        var claim = Localized(Button("", icon: Icons.Stash, large: true), "ShareMissionPopup.ClaimButton").Named("ClaimButton").Does(popup.OnClaimReward);
        var working = new UiNode("Processing") { Waiting().Anchor(At.Middle) }.Size(0, 80);
        canvas.Add(new UiNode("Share")
        {
            ViewModel(out ShareMissionViewModel vm).Out(out var controller),
            new UiNode("Room")
            {
                new PopIn(),
                Prints.Create(out var frame, Prints.NoFilm().Out(out var noFilm), Prints.Film(out var player, out var shown)),
                IconButton(Icons.Video, dark: true, size: 104).Named("WatchButton").Does(popup.OnWatchFullVideo).Anchor(At.Left, -60, 0),
                IconButton(Icons.Next, dark: true, size: 104).Named("NextButton").Does(popup.OnNextScreenShot).Anchor(At.Right, 60, 0).BindActive(() => vm.HasMoreHeadShots),
            }.Fill(150, 90, 150, Foot + 40),
            new UiNode("Foot")
            {
                new UiColumn { Spacing = 24 },
                new UiNode("Reward")
                {
                    new UiRow { Spacing = 20, Align = At.Middle },
                    Picture(null).Size(110, 110).BindImage(() => vm.RewardPackImage),
                    Text("", Lettering.Heading, Colors.Lantern).BindValue(() => vm.LocalizedGachaPackName),
                }.Size(0, 110).Out(out var available),
                new UiNode("NextReward")
                {
                    new UiRow { Spacing = 20, Align = At.Middle },
                    Icon(Icons.Timer, 56, Colors.Mist), Text("", Lettering.Heading, Colors.Mist).BindValue(() => vm.TimeUntilNextRewardText),
                }.Size(0, 110).Out(out var later),
                share, claim, working,
            }.Bottom(Foot - FootMargin, FootMargin, FootMargin),
        }.Fill());
        (popup.Controller, popup.ButtonsInitial, popup.ButtonsPostShare, popup.ProcessingOverlay) = (controller, share, claim, working);
        (popup.StaticHeadShot, popup.VideoPlayer, popup.VideoHeadShot, popup.VideoFrame) = (noFilm, player, shown, frame);
        (popup.RewardAvailable, popup.RewardOnCooldown) = (available, later);
        return popup;
    }

    protected override void Preview(ShareMissionPopup popup)
    {
        var recorder = EditorFakeScreenRecordController.Instance;
        recorder.InitCombatRecording();
        popup.Initialize(PreviewGame.Current.Pipeline, PreviewGame.Current.Player.Player, recorder, null);
    }
}
