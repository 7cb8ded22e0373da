/*
 * Builds the search of the guild's page: a bar with name, tag and two buttons that stays in place,
 * and below it a scrolling part with the guilds found. Create makes the view first, because the
 * buttons call its methods, and later gives it the controller, both inputs and the scroll view
 * before adding it to the node. Row draws one guild and offers what its state allows. Card gives
 * out such a row for use by itself, and OwnGuild takes its action as a parameter, so neither
 * depends on this page.
 */
namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using Ashmere.Test;
using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The search of the guild's page.</summary>
internal static class GuildSearching
{
    /// <summary>
    /// Leaves 42 around the emblem of 104, and 58 around the buttons of 88.
    /// </summary>
    private const float RowHeight = 146;

    public static UiNode Create()
    {
        var view = new SocialSearchView { Mode = UX.Popup.SocialWidget.SocialMode.Search };
        // The message, the waiting sign and the card for founding a guild each follow a flag of
        // their own, so nothing here keeps two of them from showing at once. The view model
        // decides which go together.
        var content = new UiNode("Found")
        {
            ViewModel(out SocialSearchViewModel vm).Out(out var controller),
            new UiColumn { Padding = new Padding(PageMargin, 24, PageMargin, PageMargin), Spacing = 24 },
            new UiNode("Guilds") { new UiShape { Color = Colors.White, Corners = new Corners(48, 20) }, new UiColumn() }.BindList(() => vm.Guilds, guild => Row(guild)),
            Text("", Lettering.Body with { Size = 34 }, Colors.Ash, At.Middle, wrap: true).BindValue(() => vm.Nothing).BindActive(() => vm.IsEmpty),
            new UiNode("Searching") { new UiRow { Align = At.Middle }, Waiting() }.Size(0, 60).BindActive(() => vm.IsSearching),
            OwnGuild(view.OnGuildCreateButtonClicked).BindActive(() => vm.MayFound),
        };
        // The bar is 100 high and starts at 32, so it ends at 132; the scrolling part begins at
        // 136. A higher bar needs a larger offset there, or the first results slide under it.
        var node = new UiNode("Search")
        {
            new UiNode("Question")
            {
                // The name takes whatever width the tag's fixed 190 and the two buttons leave.
                new UiRow { Spacing = 16 },
                // Also takes an invitation, with all that a friend has written around it.
                Localized(Input("", limit: 1000), "SocialSearchView.Name").Size(0, 96).Grow().Out(out TextInput name),
                Localized(Input("", limit: 4), "SocialSearchView.Tag").Size(190, 96).Out(out TextInput tag),
                GuildChat.Ember(Icons.Search, 54).Does(view.OnGuildSearchButtonClicked).Named("Find"),
                IconButton(Icons.Reload, size: 96).Does(view.OnRefreshClicked).Named("Refresh"),
            }.Top(100, 32, PageMargin),
            Scroll(content).Fill(0, 136, 0, 0).Out(out ScrollView scroll),
        };
        (view.Controller, view.NameInput, view.TagInput, view.Scroll) = (controller, name, tag, scroll);
        node.Add(view);
        return node;
    }

    /// <summary>The way to a guild of one's own.</summary>
    public static UiNode OwnGuild(Action found) => new UiNode("OwnGuild")
    {
        // As wide as its picture, also in a wide window.
        GuildPictures.Flag(520,
            Localized(Shrinking(Text("", Lettering.Title, wrap: true), 40).Size(330, 150).Anchor(At.UpperLeft, 44, -58), "GuildSearchItem.NoGuildsFoundCreateNew.Label"),
            Localized(Button(""), "GuildSearchItem.CreateGuildButton.Label").Does(found).Size(300, 104).Anchor(At.UpperLeft, 44, -222)).Size(1000, 520).Anchor(At.Middle),
    }.Size(0, 520);

    /// <summary>A row by itself.</summary>
    public static UiNode Card(GuildSearchItem guild)
    {
        var card = Row(guild);
        // Relies on Row putting a UiShape on the node itself; if that moved to a child, the lookup
        // would find none here and the assignment would throw.
        card.Get<UiShape>()!.Corners = new Corners(48, 20);
        return card;
    }

    /// <summary>
    /// Has two separate places to click: the part with emblem and facts sends "Info", the button at
    /// the right sends "Act". Viewing, cancelling, joining and asking all share "Act", while Full
    /// and Banned send nothing. The names of the children under "Actions" must equal those of
    /// JoinState, since BindActiveChild chooses by them. Join and Request carry the same lesson
    /// target and test id, so either one serves, whichever the guild's state shows.
    /// </summary>
    private static UiNode Row(GuildSearchItem guild) => new UiNode("Guild")
    {
        new UiShape { Color = Colors.White.WithAlpha(1), Corners = new Corners(48, 20) },
        new UiRow { Padding = new Padding(28, 0, 24, 0), Spacing = 24 },
        new UiNode("About")
        {
            new UiRow { Spacing = 24 },
            new UiHitArea(),
            new UiButton(),
            GuildEmblems.Emblem(104).BindGuild(() => guild.Details),
            Column(8,
                Shrinking(Text("", Lettering.Subheading with { Size = 42, Font = Fonts.Title(800) }).Size(0, 46)).BindValue(() => guild.Name),
                new UiNode("Facts")
                {
                    new UiRow { Spacing = 8, Align = At.Left },
                    Icon(Icons.Social, 34, Colors.Ash),
                    Fact().BindValue(() => guild.MemberInfo),
                    Gap(),
                    Icon(Icons.Compass, 32, Colors.Ash),
                    Fact().BindValue(() => guild.Distance),
                    Gap(),
                    Icon(Icons.Lock, 30, Colors.Ash).BindActive(() => guild.IsLocked),
                }.Size(0, 36)).Grow(),
        }.Grow().BindClick("Info"),
        new UiNode("Actions")
        {
            new UiRow { Align = At.Right },
            Localized(Choice(ButtonKind.Third), "GuildSearchItem.ViewGuildButton.Label").BindClick("Act").Named(nameof(GuildSearchItem.JoinState.View)),
            new UiNode(nameof(GuildSearchItem.JoinState.Requested))
            {
                new UiRow { Spacing = 20 },
                Localized(Text("", Lettering.Number with { Size = 30 }, Colors.Ash), "GuildSearchItem.JoinRequestPending.Label"),
                Localized(Choice(ButtonKind.Third), "GuildSearchItem.JoinRequestCancelButton.Label").BindClick("Act"),
            },
            Off("GuildSearchItem.FullGuildButton.Label").Named(nameof(GuildSearchItem.JoinState.Full)),
            Off("GuildSearchItem.BannedJoinButton.Label").Named(nameof(GuildSearchItem.JoinState.Banned)),
            Localized(Choice(ButtonKind.Main), "GuildSearchItem.JoinOpenGuildButton.Label").BindClick("Act").Named(nameof(GuildSearchItem.JoinState.Join))
                .LessonTarget(HighlightTarget.JoinGuildButton).TestId(UIElements.SocialWidget.Action.JoinLeaveButton, isShared: true),
            Localized(Choice(ButtonKind.Second), "GuildSearchItem.RequestJoinGuildButton.Label").BindClick("Act")
                .Named(nameof(GuildSearchItem.JoinState.Request)).LessonTarget(HighlightTarget.JoinGuildButton)
                .TestId(UIElements.SocialWidget.Action.JoinLeaveButton, isShared: true),
        }.BindActiveChild(() => guild.State),
    }.Size(0, RowHeight);

    private static UiNode Fact() => Text("", Lettering.Number with { Size = 34 }, Colors.Ash);

    /// <summary>
    /// Sets one fact apart from the next: with the row's spacing of 8 on both sides it makes 24,
    /// against 8 between an icon and its own text.
    /// </summary>
    private static UiNode Gap() => new UiNode("Gap").Size(8, 0);

    /// <summary>
    /// The fixed width lines the buttons up from row to row, whatever the length of their labels;
    /// Off uses the same 190.
    /// </summary>
    private static UiNode Choice(ButtonKind kind) => SmallButton("", kind).Size(190, 88);

    /// <summary>
    /// Stands where a button would but is only a shape with a text, without UiButton or click. The
    /// popup's Way treats the same two states differently, with a real button that is switched off.
    /// </summary>
    private static UiNode Off(string textId) => new UiNode("Off")
    {
        new UiShape { Color = Colors.Sand, Corners = new Corners(22, 14) },
        Localized(Text("", Lettering.Button with { Size = 36 }, Colors.DisabledText, At.Middle).Fill(), textId),
    }.Size(190, 82);
}
