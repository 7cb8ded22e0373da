/*
 * Builds the popup about one guild: its members round a fire, a head with emblem, name and tag,
 * and a sheet that scrolls through description, facts, join requests and members. Everything is
 * bound to a GuildInfoViewModel, while the settings and close buttons call the popup directly.
 * Below the scrolling part, the Joining list adds a bar whose one visible button depends on the
 * guild's state. Design hands the popup its content and its waiting sign as two separate nodes, so
 * that each can be shown without the other.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Model;
using static Ashmere.Content.Kit;

public sealed class GuildInfoPopupDesign : PopupDesign<GuildInfoPopup>
{
    /// <summary>
    /// The camp picture is 300 taller than SheetTop, so it reaches 1106 and runs on behind the
    /// sheet. The shade over it combines SheetTop + 40 with 260 and ends at the same 1106; change
    /// these numbers together. A face of width 84 is 84 * 1.1 = 92.4 high, which leaves 25.6 of a
    /// row's 118.
    /// </summary>
    private const float SheetTop = 806, RowHeight = 118;
    /// <summary>
    /// In this order: the ground of the join requests, the mark on the player's own row, and the
    /// status chip. The chip has the same colour whether the guild is open or locked; only its icon
    /// differs.
    /// </summary>
    private static readonly Color s_asking = Color.Hex("#FFE6B0"), s_own = Color.Hex("#E4F1EA"), s_open = Color.Hex("#CFE7DC");

    protected override GuildInfoPopup Design(UiNode canvas)
    {
        var popup = new GuildInfoPopup();
        // Kept in a variable because the popup needs it as Content. The empty "Place" at the end
        // of the head reserves 88 for the close button, which stands outside this node and so
        // takes no room in the row by itself.
        var page = new UiNode("Guild")
        {
            ViewModel(out GuildInfoViewModel vm).Out(out var controller),
            GuildPictures.Camp(SheetTop + 300).Bind(() => vm.Members, (GuildCamp camp, List<GuildMemberViewModel> members) => camp.Show(members)),
            // Beside the sheet the firelight ends softly.
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink).Top(260, SheetTop + 40).Beyond(),
            new UiNode("Head")
            {
                new UiRow { Spacing = 22 },
                GuildEmblems.Emblem(118, tagged: false).BindGuild(() => vm.Details),
                Column(0,
                    Shrinking(TextOverWorld("", Lettering.Title with { Size = 62 }).Size(0, 68)).BindValue(() => vm.GuildName),
                    TextOverWorld("", Lettering.Number with { Size = 38, LineHeight = 1.2f }, Colors.Mist).BindValue(() => vm.GuildTag)).Grow(),
                IconButton(Icons.Gear, dark: true).Does(popup.OnSettingsClick).Named("Settings").BindActive(() => vm.IsOwn),
                new UiNode("Place").Size(88, 0),
            }.Top(132, 40, PageMargin),
            new UiNode("Sheet")
            {
                SheetGround(),
                new UiColumn(),
                Scroll(new UiNode("Content")
                {
                    new UiColumn { Padding = new Padding(PageMargin, 36, PageMargin, PageMargin) },
                    Text("", Lettering.Body with { Size = 33, LineHeight = 1.38f }, wrap: true).BindValue(() => vm.GuildDescription).BindActive(() => vm.GuildDescription),
                    new UiNode("Chips")
                    {
                        new UiRow { Spacing = 12, Align = At.Left },
                        Chip("", Icons.Check, s_open).BindValue(() => vm.Status).BindActive(() => vm.IsOpen),
                        Chip("", Icons.Lock, s_open).BindValue(() => vm.Status).BindActive(() => vm.IsOpen, negate: true),
                        Chip("", Icons.Compass).BindValue(() => vm.DistanceKm),
                    }.Size(0, 88),
                    new UiNode("Requests")
                    {
                        new UiColumn(),
                        Heading().BindValue(() => vm.PendingRequestCountLocalized),
                        List(s_asking).BindList(() => vm.PendingRequests, member => Request(member)),
                    }.BindActive(() => vm.HasPendingRequests),
                    new UiNode("MembersHead")
                    {
                        new UiRow(),
                        Heading().Grow().BindValue(() => vm.MemberCountLocalized),
                        Localized(SmallButton("", ButtonKind.Third), "GuildInfoPopup.Unban").Size(0, 68).BindClick("UnbanPlayers").BindActive(() => vm.CanUnban),
                    }.Size(0, 110),
                    List(Colors.White).BindList(() => vm.Members, member => Member(member)),
                }).Grow(),
                new UiNode("Joining") { new UiColumn() }.BindList(() => vm.Joining, guild => Join(guild)),
            }.Fill(0, SheetTop, 0, 0),
        }.Fill().Out(out var content);
        // The waiting sign and the close button are siblings of the content, not children, so
        // hiding the content leaves both in place. Close comes last to lie above the others.
        canvas.Add(new UiNode("Page")
        {
            new FadeEntrance(),
            PageGround(),
            page,
            new UiNode("Loading") { new UiRow { Align = At.Middle }, Waiting() }.Fill().Out(out var waiting),
            IconButton(Icons.Close).Does(popup.OnCloseClick).Named("Close").Anchor(At.UpperRight, -PageMargin, -62),
        }.Fill());
        (popup.Controller, popup.Content, popup.LoadingProgressIndicator) = (controller, content, waiting);
        return popup;
    }

    protected override void Preview(GuildInfoPopup popup)
    {
        // Without guilds in the preview game nothing is bound and the popup stays as Design left
        // it.
        if (PreviewGame.Current.Guilds is { } guilds)
            popup.Bind(guilds.GuildId, guilds, PreviewGame.Current.PlayerInfo!);
    }

    /// <summary>A face with a level at its foot.</summary>
    public static UiNode Face(GuildMemberViewModel member, float width) => new UiNode("Who")
    {
        Avatar(null, 1, width).BindPortrait(() => member.Portrait).Anchor(At.Middle),
        new UiNode("Level")
        {
            new UiShape { Color = Colors.Ink, Corners = 10, TakesInput = false },
            new UiRow { Padding = new Padding(9, 0, 9, 0), Align = At.Middle },
            new SizeFitter { Width = true },
            Text("", Lettering.Number with { Size = 26, Font = Fonts.Title(800) }, Colors.Bone, At.Middle).BindValue(() => member.Level),
        }.Size(0, 34).Anchor(At.Bottom, 0, -7).BindActive(() => member.ShowLevel),
    }.Size(width, width * 1.1f);

    /// <summary>
    /// As high as the "MembersHead" row, so both headings of the sheet take the same space.
    /// </summary>
    private static UiNode Heading() => Text("", Lettering.Subheading).Size(0, 110);

    /// <summary>
    /// The corners match those of the "Own" mark in Member, so the mark follows the list's outline
    /// at the top of the first row and the bottom of the last. Change both together.
    /// </summary>
    private static UiNode List(Color ground) => new("List") { new UiShape { Color = ground, Corners = new Corners(36, 16) }, new UiColumn() };

    /// <summary>
    /// Only accepting depends on IsThereSpaceLeft: when the guild is full, a request can still be
    /// turned down.
    /// </summary>
    private static UiNode Request(GuildMemberViewModel member) => new UiNode("Request")
    {
        new UiRow { Padding = new Padding(20, 0, 24, 0), Spacing = 20 },
        Face(member, 84),
        Shrinking(Text("", Lettering.Subheading with { Size = 38, Font = Fonts.Title(800) }).Size(0, 42)).BindValue(() => member.Name).Grow(),
        IconButton(Icons.Close).Named("Reject").BindClick("RejectJoinRequest"),
        GuildChat.Ember(Icons.Check, 50).Size(132, 88).Named("Accept").BindClick("AcceptJoinRequest").BindInteractable(() => member.IsThereSpaceLeft),
    }.Size(0, RowHeight);

    /// <summary>
    /// The whole row is the button. "Rule" and "Own" are marked Free, so the row doesn't line them
    /// up with the face and the words, and they are listed earlier so as to lie behind them. The
    /// shape of "Own" takes no input, which leaves clicks on the player's own row to the button.
    /// </summary>
    private static UiNode Member(GuildMemberViewModel member) => new UiNode("Member")
    {
        new UiHitArea(),
        new UiButton(),
        new UiRow { Padding = new Padding(20, 0, 24, 0), Spacing = 20 },
        Shape(Colors.Sand).Bottom(2).Free().Named("Rule"),
        new UiNode("Own") { new UiShape { Color = s_own, Corners = new Corners(36, 16), Border = 4, BorderColor = Colors.Mere, TakesInput = false } }.Fill()
            .Free().BindActive(() => member.IsSelf),
        Face(member, 84),
        Column(0,
            Shrinking(Text("", Lettering.Subheading with { Size = 38, Font = Fonts.Title(800) }).Size(0, 42)).BindValue(() => member.Name),
            Text("", Lettering.Number with { Size = 30, LineHeight = 1.15f }, Colors.Ash).BindValue(() => member.Rank)).Grow(),
        Icon(Icons.Muted, 40, Colors.Ash).BindActive(() => member.IsMuted),
        Text("", Lettering.Number with { Size = 30 }, Colors.Ash, At.Right).BindValue(() => member.LastActivity),
    }.Size(0, RowHeight).BindClick("ShowActionMenu");

    /// <summary>The one thing to do with somebody else's guild.</summary>
    private static UiNode Join(GuildSearchItem guild) => new UiNode("Join")
    {
        new UiColumn { Padding = new Padding(PageMargin, 20, PageMargin, PageMargin) },
        new UiNode("Actions")
        {
            new UiColumn(),
            Way("GuildSearchItem.JoinRequestCancelButton.Label", ButtonKind.Third, nameof(GuildSearchItem.JoinState.Requested)),
            Way("GuildSearchItem.FullGuildButton.Label", null, nameof(GuildSearchItem.JoinState.Full)),
            Way("GuildSearchItem.BannedJoinButton.Label", null, nameof(GuildSearchItem.JoinState.Banned)),
            Way("GuildSearchItem.JoinOpenGuildButton.Label", ButtonKind.Main, nameof(GuildSearchItem.JoinState.Join)),
            Way("GuildSearchItem.RequestJoinGuildButton.Label", ButtonKind.Main, nameof(GuildSearchItem.JoinState.Request)),
        }.BindActiveChild(() => guild.State),
    };

    /// <summary>
    /// Makes the button for one JoinState, whose name becomes the node's name so that
    /// BindActiveChild in Join can find it. A null kind means that there is nothing to do: Full,
    /// for example, gets the look of Third, can't be pressed and has no click, while Join gets the
    /// look of Main and a click.
    /// </summary>
    private static UiNode Way(string textId, ButtonKind? kind, string state)
    {
        var button = Localized(Button("", kind ?? ButtonKind.Third, large: true), textId).Named(state);
        if (kind == null)
            button.Get<UiButton>()!.Interactable = false;
        // Joining, asking to join and cancelling a request all send the same "JoinGuild"; the
        // button itself doesn't say which is meant.
        return kind == null ? button : button.BindClick("JoinGuild");
    }
}
