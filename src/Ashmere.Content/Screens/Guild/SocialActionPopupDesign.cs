namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class SocialActionPopupDesign : PopupDesign<SocialActionPopup>
{
    private static readonly Color s_danger = Color.Hex("#A32038");

    protected override SocialActionPopup Design(UiNode canvas)
    {
        var popup = new SocialActionPopup { SortOnTopDepth = true };
        canvas.Add(new UiNode("Behind")
        {
            new UiShape { Color = Color.Hex("#0A161C").WithAlpha(0.72f) }, new FadeEntrance(), new UiButton { Clicked = { popup.OnCloseClick } }
        }.Fill().Beyond());
        var menu = new UiNode("Menu")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(24, 60, 28, 28), Shadow = LargeShadow },
            new UiColumn(),
            new SizeFitter { Height = true },
            Row("Profile", Icons.Social, popup.OnProfileClick, out _),
            Row("Mute", Icons.Muted, popup.OnMuteClick, out var mute),
            Row("Unmute", Icons.Sound, popup.OnUnmuteClick, out var unmute),
            Row("Promote", Icons.Up, popup.OnPromoteClick, out var promote),
            Row("TransferLeader", Icons.Rally, popup.OnTransferLeaderClick, out var transfer),
            Row("Demote", Icons.Down, popup.OnDemoteClick, out var demote),
            Row("Kick", Icons.Flee, popup.OnKickClick, out var kick, s_danger),
            Row("Ban", Icons.Lock, popup.OnBanClick, out var ban, s_danger),
        }.Size(560, 0).Anchor(At.UpperLeft);
        canvas.Add(new UiNode("Window") { menu }.Fill().Beyond());
        (popup.MuteButton, popup.UnmuteButton, popup.PromoteButton, popup.TransferLeaderButton) = (mute, unmute, promote, transfer);
        (popup.DemoteButton, popup.KickButton, popup.BanButton, popup.ButtonContainer) = (demote, kick, ban, menu.Rect());
        return popup;
    }

    private static UiNode Row(string name, VectorIcon icon, Action act, out UiButton button, Color? ink = null) => new UiNode(name)
    {
        new UiHitArea(),
        new UiRow { Padding = new Padding(32, 0, 32, 0), Spacing = 28 },
        new UiButton { Clicked = { act } }.Out(out button),
        Icon(icon, 52, ink),
        Localized(Text("", Lettering.Heading, ink).Grow(), $"SocialActionPopup.{name}"),
        Shape(Colors.Sand).Top(2).Free().Named("Rule"),
    }.Size(0, 118);
}
