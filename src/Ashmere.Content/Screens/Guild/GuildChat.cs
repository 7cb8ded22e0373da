namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;
using Ashmere.UX.UserInput;
using static Ashmere.Content.Kit;
using static Ashmere.Content.Screens.PopupDesign;

/// <summary>The chat of the guild's page, and what stands in its place for players without one.</summary>
internal static class GuildChat
{
    private const float SayHeight = 152, BubbleGap = 24, FaceWidth = 92, TextSide = 26, LongestLine = 500;
    private static readonly Color s_ownBubble = Color.Hex("#CFE7DC"), s_newMessages = Color.Hex("#A33513");

    public static UiNode Create()
    {
        var view = new SocialChatView { Mode = UX.Popup.SocialWidget.SocialMode.Chat };
        var content = new UiNode("Lines").Bottom(0);
        var feed = new UiNode("Feed")
        {
            new UiMask(),
            new UiHitArea(),
            new ScrollView { Content = content.Rect() }.Out(out var scroll),
            content,
            new UiNode("Templates")
            {
                Bubble(isOwn: true).Out(out ChatBubbleBehaviour mine),
                Bubble(isOwn: false).Out(out ChatBubbleBehaviour theirs),
                Notice().Out(out ChatBubbleBehaviour system),
            }.Hidden(),
        }.Fill(0, 0, 0, SayHeight);
        var separator = new UiNode("NewMessages")
        {
            new UiRow { Spacing = 20 },
            Shape(Colors.Ember).Size(0, 3).Grow(),
            Text("", Lettering.Number with { Size = 34, Font = Fonts.Title(800) }, s_newMessages).Out(out UiText news),
            Shape(Colors.Ember).Size(0, 3).Grow(),
        }.Bottom(40, 0, PageMargin);
        content.Add(separator);
        var quiet = new UiNode("Quiet")
        {
            new UiColumn { Spacing = 32 },
            GuildPictures.Flag(520,
                // The cloth of the flag.
                GuildEmblems.Emblem(260, tagged: false).Anchor(At.UpperLeft, At.Middle, 680, -290).With(new Stamped()).Out(out GuildSymbol emblem),
                Shrinking(Text("", Lettering.Title, wrap: true), 40).Size(400, 200).Anchor(At.UpperLeft, 44, -44).Out(out UiText founded),
                Localized(Button("", icon: Icons.Board), "ButtonTray.Quests").Does(view.OnBoardClick).Named("ToBoard").Size(300, 104).Anchor(At.UpperLeft, 44, -270)),
            Localized(Text("", Lettering.Body with { Size = 36 }, align: At.Middle, wrap: true), "SocialChatView.Quiet"),
            GuildPictures.Gift(
                484,
                Localized(Button("", ButtonKind.Third, Icons.Invite), "SocialChatView.Invite").Does(view.OnSendInviteClick).Bottom(104, 36, 44)).Out(out var friends),
        }.Size(1000, 0).Anchor(At.Top, 0, -40).Fit(width: false).Hidden();
        feed.Add(quiet);
        feed.Add(new ChatFeed { Scroll = scroll, Templates = [mine, theirs, system], Separator = separator, Quiet = quiet, Gap = BubbleGap });
        var say = new UiNode("Say")
        {
            new UiShape { Color = Colors.Sand },
            new UiRow { Padding = new Padding(32, 0, 32, 12), Spacing = 18 },
            IconButton(Icons.Invite, size: 96).Does(view.OnSendInviteClick).Named("Invite").Out(out var invite),
            Localized(Input("", limit: (int)LongestLine), "SocialChatView.Hint").Size(0, 96).Grow().Out(out TextInput input),
            Ember(Icons.Send, 54).Does(view.OnSayClick).Named("Send"),
        }.Bottom(SayHeight);
        (view.Feed, view.Emblem, view.FoundedLabel, view.FriendsCard) = (feed.Get<ChatFeed>()!, emblem, founded, friends);
        (view.SeparatorLabel, view.SayInput, view.BottomInputGroup, view.InviteGroup) = (news, input, say, invite);
        var node = new UiNode("Chat") { feed, say, Invitation().Out(out SocialChatJoinGuildInvitation invitation) };
        view.Invitation = invitation;
        node.Add(view);
        return node;
    }

    /// <summary>The one main action of a row, without a word.</summary>
    public static UiNode Ember(VectorIcon icon, float size)
    {
        var node = IconButton(icon, size: 96);
        node.Get<UiShape>()!.Color = Colors.Ember;
        node.Get<UiShape>()!.FootingColor = Colors.EmberFoot;
        node.Find("Icon")!.Size(size, size);
        return node;
    }

    private static UiNode Bubble(bool isOwn)
    {
        float side = isOwn ? -1 : 1;
        var edge = isOwn ? At.LowerRight : At.LowerLeft;
        var face = Avatar(null, 1, FaceWidth);
        var ground = face.Get<UiShape>()!;
        ground.LowerColor = null;
        face.Add(new PlayerPortrait { Portrait = face.Find("Portrait")!.Get<UiImage>(), BackgroundToColor = ground });
        var bubble = new UiNode("Bubble")
        {
            new UiShape { Color = isOwn ? s_ownBubble : Colors.White, Corners = new Corners(30, 18) },
            new UiButton().Out(out var background),
            Text("", Lettering.Number with { Size = 34, Font = Fonts.Title(800) }).Top(37, 16, TextSide).Out(out UiText name),
            Text("", Lettering.Small, Colors.Ash, At.Right).Top(37, 16, TextSide).Out(out UiText time),
            Text("", Lettering.Body, align: At.UpperLeft, wrap: true).Anchor(At.UpperLeft, TextSide, -59).Out(out UiText words),
        }.Anchor(edge, side * (FaceWidth + 18));
        var row = new UiNode(isOwn ? "Mine" : "Theirs") { face.Anchor(edge), bubble }.Bottom(0, 0, PageMargin);
        words.Owner.Add(new TextMeshLinkURL());
        row.Add(new ChatBubbleBehaviour
        {
            Ground = bubble.Rect(),
            MessageLabel = words,
            TitleLabel = name,
            TimestampLabel = time,
            Portrait = face.Get<PlayerPortrait>(),
            Background = isOwn ? null : background,
            LinkColor = Colors.Mere,
            Margins = new Padding(TextSide, 59, TextSide, 18),
            MinHeight = FaceWidth * 1.1f,
            MaxWidth = 760,
        });
        return row;
    }

    /// <summary>What the game itself says.</summary>
    private static UiNode Notice()
    {
        const float left = 166, top = 64;
        var row = new UiNode("Notice")
        {
            new UiShape { Color = Colors.Ink, Corners = new Corners(40, 14) },
            Picture(Portraits.CardArt.Chest(Color.Hex("#E0A33E"))).Size(132, 145).Anchor(At.Left, 18),
            Text("", Lettering.Subheading with { Size = 38, Font = Fonts.Title(800) }, Colors.Lantern).Top(42, 20).Out(out UiText title),
            Text("", Lettering.Body, Colors.Bone, At.UpperLeft, wrap: true).Anchor(At.UpperLeft, left, -top).Out(out UiText words),
        }.Bottom(0, 0, PageMargin);
        title.Rect.OffsetMin = title.Rect.OffsetMin with { X = left };
        words.Owner.Add(new TextMeshLinkURL());
        row.Add(new ChatBubbleBehaviour
        {
            Ground = row.Rect(), MessageLabel = words, TitleLabel = title, LinkColor = Colors.Shallows, Margins = new Padding(left, top, 28, 20),
            MinHeight = 164
        });
        return row;
    }

    private static UiNode Invitation()
    {
        var invitation = new SocialChatJoinGuildInvitation();
        var chest = SpriteCatalogue.Chests["ChestHeather"];
        var node = new UiNode("Invitation")
        {
            ViewModel(out JoinGuildInvitationViewModel vm).Out(out var controller),
            new UiColumn { Padding = new Padding(PageMargin, 32, PageMargin, PageMargin), Spacing = 28 },
            Text("", Lettering.Body with { Size = 36 }, wrap: true).BindValue(() => vm.Intro).BindActive(() => vm.IsSearching, negate: true),
            Column(24).BindList(() => vm.Guilds, guild => GuildSearching.Card(guild)),
            Waiting().BindActive(() => vm.IsSearching),
            GuildSearching.OwnGuild(invitation.OnGuildCreateButtonClicked).BindActive(() => vm.IsNothingFound),
            Localized(Button("", ButtonKind.Third, Icons.Search), "SocialChatView.SearchButton").Does(invitation.OnSearchButtonClicked)
                .BindActive(() => vm.HasOthers),
            Row(24,
                Gain(Icon(Icons.Board, 150, Colors.Mere), "SocialChatView.JoinGuildInvitation.Board"),
                Gain(Picture(CardArt.Chest(chest.Ink, chest.Pips)), "SocialChatView.JoinGuildInvitation.Chests")).BindActive(() => vm.IsNothingFound),
        }.Size(1080, 0).Anchor(At.Top).Fit(width: false);
        invitation.Controller = controller;
        node.Add(invitation);
        return node;
    }

    /// <summary>One thing that a guild is good for.</summary>
    private static UiNode Gain(UiNode picture, string text) => new UiNode("Gain")
    {
        new UiShape { Color = Colors.White, Corners = new Corners(48, 20), TakesInput = false },
        picture.Size(190, 190).Anchor(At.Top, 0, -30),
        Localized(Text("", Lettering.Body with { Size = 36 }, align: At.Top, wrap: true), text).Bottom(130, 30),
    }.Size(0, 390).Grow();
}
