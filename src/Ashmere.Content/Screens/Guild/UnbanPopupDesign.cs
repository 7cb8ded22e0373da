namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class UnbanPopupDesign : PopupDesign<UnbanPopup>
{
    private const float SheetTop = 1030;
    private static readonly Color s_chosen = Color.Hex("#D5ECE1");

    protected override UnbanPopup Design(UiNode canvas)
    {
        var popup = new UnbanPopup { SortOnTopDepth = true };
        canvas.Add(new UiNode("Page")
        {
            new FadeEntrance(),
            PageGround(),
            ViewModel(out UnbanPlayersListViewModel vm).Out(out var controller),
            GuildPictures.Fence(hasGuests: false, SheetTop + 40, below: 1880 - SheetTop).BindActive(() => vm.IsEmpty),
            GuildPictures.Fence(hasGuests: true, SheetTop + 40, below: 1880 - SheetTop).BindActive(() => vm.IsEmpty, negate: true),
            new UiNode("Head")
            {
                new UiRow { Spacing = 22 },
                GuildEmblems.Emblem(118, tagged: false).BindGuild(() => vm.Guild),
                Shrinking(Text("", Lettering.Title, Colors.Bone).Size(0, 68)).Grow().BindValue(() => vm.GuildName),
                new UiNode("Place").Size(88, 0),
            }.Top(132, 40, PageMargin).BindActive(() => vm.HasGuild),
            new UiNode("Sheet")
            {
                SheetGround(),
                new UiColumn { Padding = new Padding(PageMargin, 44, PageMargin, PageMargin), Spacing = 24 },
                Text("", Lettering.Title).BindValue(() => vm.BannedPlayersCountLocalized),
                Localized(Text("", Lettering.Body with { Size = 34 }, Colors.Ash, wrap: true), "UnbanPopup.Nobody").BindActive(() => vm.IsEmpty),
                Scroll(new UiNode("Banned") { new UiColumn(), new UiShape { Color = Colors.White, Corners = new Corners(48, 20) } }
                    .BindList(() => vm.BannedPlayers, member => Row(member))).Grow(),
                Localized(Button("", large: true), "UnbanPopup.Unban").BindClick("UnbanSelected").BindInteractable(() => vm.HasBannedPlayersSelected),
            }.Fill(0, SheetTop, 0, 0),
            IconButton(Icons.Close).Does(popup.OnCloseClick).Named("Close").Anchor(At.UpperRight, -PageMargin, -62),
        }.Fill());
        popup.Controller = controller;
        return popup;
    }

    protected override void Preview(UnbanPopup popup)
    {
        if (PreviewGame.Current.Guilds is { } guilds)
            popup.Bind(guilds, PreviewGame.Current.PlayerInfo!);
    }

    private static UiNode Row(GuildBannedPlayerViewModel member) => new UiNode("Player")
    {
        new UiHitArea(),
        new UiButton(),
        new UiRow { Padding = new Padding(26, 0, 36, 0), Spacing = 26 },
        new UiNode("Chosen") { new UiShape { Color = s_chosen, Corners = new Corners(48, 20), TakesInput = false } }.Fill().Free().BindActive(() => member.IsSelectedForUnbanning),
        GuildInfoPopupDesign.Face(member, 104),
        Shrinking(Text("", Lettering.Heading with { Size = 46 }).Size(0, 50)).BindValue(() => member.Name).Grow(),
        new UiNode("Box")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(36, 16), Border = 4, BorderColor = Colors.Line, TakesInput = false },
            new UiNode("Tick") { new UiShape { Color = Colors.Mere, Corners = new Corners(36, 16), TakesInput = false }, Icon(Icons.Check, 60, Colors.Bone).Anchor(At.Middle) }
                .Fill().BindActive(() => member.IsSelectedForUnbanning),
        }.Size(92, 92),
        Shape(Colors.Sand).Bottom(2).Free().Named("Rule"),
    }.Size(0, 164).BindClick("Select");
}
