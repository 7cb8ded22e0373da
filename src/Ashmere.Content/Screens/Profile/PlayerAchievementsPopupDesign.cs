namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class PlayerAchievementsPopupDesign : PopupDesign<PlayerAchievementsPopup>
{
    protected override PlayerAchievementsPopup Design(UiNode canvas)
    {
        var popup = new PlayerAchievementsPopup();
        canvas.Add(new UiNode("Page")
        {
            new FadeEntrance(),
            PageGround(PageView.Create()),
            ViewModel(out AchievementViewModel vm).Out(out var controller),
            ProfilePage.Head(1, popup.OnCloseClick, popup.OnProfileClick, null, popup.OnSettingsClick, out _, out _),
            new UiNode("Sheet")
            {
                new UiShape { Color = Colors.Bone, Corners = new Corners(44, 0) },
                Scroll(new UiNode("Content")
                {
                    new UiColumn { Padding = new Padding(PageMargin, 36, PageMargin, 56), Spacing = 26 },
                    Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ash, wrap: true), "PlayerAchievements.Purpose"),
                    Column(16).BindList(() => vm.Achievement, Achievement),
                }).Fill().BindActive(() => vm.IsUnableToConnect, negate: true),
                new UiNode("Nothing")
                {
                    new UiColumn { Spacing = 24, Align = At.Middle, Stretch = false },
                    Icon(Icons.Cup, 160, Colors.Line),
                    Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ash, At.Middle, wrap: true).Size(760, 0), "PlayerSettings.UnableToConnectAndroid"),
                }.Fill(0, 0, 0, 300).BindActive(() => vm.IsUnableToConnect),
            }.Fill(0, ProfilePage.SheetTop, 0, 0),
        }.Fill());
        popup.Content = controller;
        return popup;
    }

    protected override void Preview(PlayerAchievementsPopup popup)
    {
        if (PreviewGame.Current.PlayerInfo is { } infos)
            popup.Init(infos, PreviewGame.Current.Guilds);
    }

    private static UiNode Achievement(AchievementData achievement) => new UiNode("Achievement")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(36, 16), TakesInput = false },
        new UiRow { Padding = new Padding(28, 0, 28, 0), Spacing = 24 },
        Icon(Icons.Cup, 56).BindColor(() => achievement.IsCompleted, Colors.LanternFoot, Colors.Line),
        Column(12, Text("", Lettering.Subheading).BindValue(() => achievement.Title),
            Row(
                20, Bar(0).Grow().Bind(() => achievement.Share, (Bar bar, float share) => bar.Share = share),
                Text("", Lettering.Number with { Size = 36 }).BindValue(() => achievement.ProgressText))).Grow(),
    }.Size(0, 140);
}
