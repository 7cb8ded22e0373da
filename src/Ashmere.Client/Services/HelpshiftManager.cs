namespace Ashmere.Client.Services;

using System.Globalization;
using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>The way to player support, and what it is told of the player.</summary>
public sealed class HelpshiftManager : SingletonComponent<HelpshiftManager>
{
    private static readonly ILog s_log = LogManager.GetLogger<HelpshiftManager>();

    private readonly Queue<string> _logLines = [];
    private string _userId = "";

    public event Action? InboxMessageReceived;

    public event Action<int>? NotificationsChanged;

    [NotCopied]
    public IHelpDesk? Desk
    {
        get;
        set
        {
            field?.UnreadCountChanged -= SetHelpNotification;
            field?.InboxMessageReceived -= OnMessageInboxReceived;
            field?.Happened -= SendHelpshiftEvents;
            field = value;
            field?.UnreadCountChanged += SetHelpNotification;
            field?.InboxMessageReceived += OnMessageInboxReceived;
            field?.Happened += SendHelpshiftEvents;
        }
    }

    /// <summary>There is a help desk, or at least a page on the web.</summary>
    public bool HasHelp => Desk != null || BuildConfiguration.Active.HsDomain.Length > 0;

    /// <summary>Answers that the player hasn't read.</summary>
    public int NumberNotifications { get; private set; }

    public int UnreadInboxMessagesCount { get; private set; }

    /// <summary>The game data may not have come yet.</summary>
    private static int MostLogLines => Ged.Instance?.Find<Configuration>("Helpshift.NumOfLogLines")?.IntValue ?? 20;

    /// <summary>Only support knows whom it means, so it stays out of the log.</summary>
    public void SetUserId(string userId)
    {
        _userId = userId;
        s_log.Info(() => userId.Length > 0 ? "The help desk's id of the player is set" : "The help desk has no id for the player");
    }

    public void ShowFAQs(PlayerModel? playerModel)
    {
        Show("faq", playerModel, []);
        SendHelpshiftEvents("ShowFAQs");
    }

    public void ShowSingleFAQ(string section, List<string> tags, PlayerModel? playerModel) => Show($"faq/{Uri.EscapeDataString(section)}", playerModel, tags);

    /// <summary>All questions of one kind.</summary>
    public void ShowFAQSection(string section, bool hideContactUs, PlayerModel? playerModel) =>
        Show($"section/{Uri.EscapeDataString(section)}", playerModel, [], enableContactUs: hideContactUs ? "never" : "always");

    public void SetNameAndEmail(string name, string email) => Desk?.SetNameAndEmail(name, email);

    public void AddCampaignProperties(PlayerModel? playerModel) => Desk?.AddCampaignProperties(PrepareHelpshiftData(playerModel, []));

    /// <param name="playerModel">Whom support sees.</param>
    /// <param name="about">What kind of conversation, and about which feature, as numbers of the help desk.</param>
    public void ShowConversation(PlayerModel? playerModel, (string Type, string Feature)? about = null) => Show("conversation", playerModel, [], about);

    public void ShowInbox()
    {
        SendHelpshiftEvents("ShowInbox");
        UnreadInboxMessagesCount = 0;
        Show("inbox", null, []);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        World.Log.Written += Remember;
    }

    protected override void OnDestroy()
    {
        World.Log.Written -= Remember;
        base.OnDestroy();
    }

    private void Remember(string text, string trace, LogKind kind)
    {
        if (Desk == null)
            return;
        _logLines.Enqueue($"{kind}: {text}");
        while (_logLines.Count > MostLogLines)
            _logLines.Dequeue();
    }

    private static void SendHelpshiftEvents(string subtype) => ServiceTelemetry.Send("Helpshift", subtype);

    private void SetHelpNotification(int count)
    {
        SendHelpshiftEvents("DidReceiveUnreadMessagesCount");
        NumberNotifications = count;
        NotificationsChanged?.Invoke(count);
    }

    private void OnMessageInboxReceived()
    {
        UnreadInboxMessagesCount++;
        InboxMessageReceived?.Invoke();
    }

    private void Show(string page, PlayerModel? player, List<string> tags, (string Type, string Feature)? about = null, string enableContactUs = "always")
    {
        if (Desk is { } desk)
            desk.Show(page, PrepareHelpshiftData(player, tags, about, enableContactUs));
        else if (HasHelp)
            World.Use<Device>().Open($"https://{BuildConfiguration.Active.HsDomain}/{page}");
    }

    private Dictionary<string, object> PrepareHelpshiftData(
        PlayerModel? player, List<string> tags, (string Type, string Feature)? about = null, string enableContactUs = "always")
    {
        // Each with its kind: a number, a single line, or yes and no.
        var fields = new Dictionary<string, (string Kind, string Value)> { ["ar_compatibility"] = ("b", Write(DeviceHelpers.IsARCheckedAndSupported())) };
        var metadata = new Dictionary<string, object> { ["hs-tags"] = Localization.Instance.CurrentLanguage is { } language ? [$"language_{language[..2]}", .. tags] : tags };
        var data = new Dictionary<string, object>
        {
            ["hs-custom-issue-field"] = fields,
            ["hs-custom-metadata"] = metadata,
            ["enableContactUs"] = enableContactUs,
            ["log"] = _logLines.ToArray(),
        };
        _logLines.Clear();
        if (_userId.Length > 0)
            data["user"] = _userId;
        if (about is var (type, feature))
            (fields["conversation_type"], fields["feature"]) = (("n", type), ("n", feature));
        if (player == null)
            return data;
        data["name"] = player.Info?.PlayerName ?? "";
        string level = player.Level.ToString(CultureInfo.InvariantCulture), guild = player.GuildId.ToString();
        (fields["player_level"], fields["guild"]) = (("n", level), ("sl", guild));
        (metadata["level"], metadata["guild"]) = (level, guild);
        (fields["guild_name"], fields["country"]) = (("sl", player.GuildName), ("sl", player.Country ?? ""));
        if (StateManager.Instance?.GlobalState is not { } session || session.Player != player)
            return data;
        var baitVisited = player.HasPlayedAnyActiveBait(session.Pipeline.Time, Ged.Instance);
        (fields["bait_visited"], metadata["bait_visited"]) = (("b", Write(baitVisited)), baitVisited);
        if (session.SocialController is { HasAccounts: true } account)
            (fields["game_saved"], metadata["game_saved"]) = (("b", Write(account.IsGameSaved)), account.IsGameSaved ? "yes" : "no");
        if (session.PurchaseManager?.CanMakePurchases() == true)
            fields["spend"] = ("n", ((float)session.PurchaseManager.GetTotalPurchaseUsdValue()).ToString(CultureInfo.InvariantCulture));
        return data;
    }

    private static string Write(bool value) => value ? "true" : "false";
}
