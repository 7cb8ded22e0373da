namespace Ashmere.Content.Screens;

using Ashmere.GuildQuest;
using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

public sealed class SocialWidgetDesign : PopupDesign<SocialWidget>
{
    private const float SheetTop = 302;

    /// <summary>The game makes it once in a session. Where none runs, it needs a session of its own.</summary>
    public override void OpenPreview(PopupManager.OpenFlags flags = PopupManager.OpenFlags.Default)
    {
        var game = PreviewGame.Current;
        if (game.Guilds == null)
        {
            PopupManager.Instance.Get<SocialWidget>(widget =>
            {
                var player = game.Player.Player;
                var inbox = new InboxController(game.Pipeline, player);
                var players = new PlayerInfoController(player, game.Pipeline);
                var guilds = new GuildController(game.Pipeline, inbox, players);
                widget.Init(guilds, new GuildQuestController(player, game.Pipeline, guilds), game.Player, players, inbox);
            });
        }

        base.OpenPreview(flags);
    }

    protected override SocialWidget Design(UiNode canvas)
    {
        var widget = new SocialWidget();
        var head = new UiNode("Head")
        {
            new UiRow { Spacing = 24, Align = At.Right },
            new UiNode("Guild")
            {
                new UiRow { Spacing = 24 },
                new UiButton { Clicked = { widget.OnGuildInfoClick } },
                new UiHitArea(),
                GuildEmblems.Emblem(124, tagged: false).Out(out GuildSymbol symbol),
                Column(0,
                    Text("", Lettering.Title, Colors.Bone).Size(0, 68).Out(out UiText name),
                    Text("", Lettering.Number with { LineHeight = 1.3f }, Colors.Mist).Out(out UiText tag)).Grow(),
            }.Grow().Out(out var guild),
            Waiting().Out(out var waiting),
            IconButton(Icons.Close).Does(widget.OnCloseClick).Named("Close"),
        };
        name.MinFontSize = 44;
        name.Wrap = false;
        var tabs = new UiNode("Tabs")
        {
            new UiRow { Spacing = 8, Align = At.LowerLeft },
            Tab("Chat", Icons.Chat, SocialWidget.SocialMode.Chat),
            Tab("Search", Icons.Search, SocialWidget.SocialMode.Search).Out(out var search),
            Tab("Inbox", Icons.Mail, SocialWidget.SocialMode.Inbox).Out(out var letters),
        }.Size(0, 96);
        var sheet = new UiNode("Sheet")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(36, 0) },
            GuildChat.Create().Fill().Out(out SocialChatView chat),
            GuildSearching.Create().Fill().Hidden().Out(out SocialSearchView searching),
            GuildInbox.Create().Fill().Hidden().Out(out SocialInboxView inbox),
        };
        var strangers = GuildPictures.SupperBehind(340);
        canvas.Add(Page(strangers, head.Top(132, 40, PageMargin), tabs.Top(96, SheetTop - 96, PageMargin), sheet.Fill(0, SheetTop, 0, 0)));
        widget.Views = [chat, searching, inbox];
        (widget.Header, widget.Strangers, widget.GuildNameLabel, widget.GuildTagLabel, widget.Symbol) = (guild, strangers, name, tag, symbol);
        widget.LoadingIndicator = waiting.Add(new SocialLoadingIndicator());
        var badge = Badge();
        badge.Rect().InLayout = true;
        letters.Add(badge);
        widget.InboxBadge = letters.Add(new InboxBadge { Indicator = badge, Label = badge.GetBelow<UiText>()! });
        widget.HiddenInTutorialGuild = [search];
        return widget;
    }

    private static UiNode Tab(string name, VectorIcon icon, SocialWidget.SocialMode mode)
    {
        var tab = Localized(Kit.Tab(name, "", new UiButton(), icon), $"SocialWidget.{name}");
        tab.Add(new SocialTabButton { Mode = mode });
        return tab;
    }
}
