namespace Ashmere.UX;

using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>Guilds that suit the player, or those with a name and a tag that he knows.</summary>
public sealed class SocialSearchView : SocialViewBase
{
    /// <summary>Shorter ones are still being typed.</summary>
    private const int TagLetters = 3, TagCharacters = 1;

    private static readonly ILog s_log = LogManager.GetLogger<SocialSearchView>();

    private SocialSearchViewModel _found = null!;
    private FrameRoutine? _search;

    public MviController Controller { get; set; } = null!;
    public TextInput NameInput { get; set; } = null!;
    public TextInput TagInput { get; set; } = null!;
    public ScrollView Scroll { get; set; } = null!;

    private bool IsTagComplete => TagInput.Text.Length >= TextHelpers.GetMinimumLength(TagInput.Text, TagLetters, TagCharacters);

    public override void Init(GuildController guildController, PlayerController playerController, PlayerInfoController playerInfoController, InboxController inboxController)
    {
        Leave();
        base.Init(guildController, playerController, playerInfoController, inboxController);
        guildController.GuildStateChanged += OnGuildStateChanged;
        guildController.JoinFailed += OnJoinFailed;
        inboxController.InboxChanged += OnInboxChanged;
        Controller.Bind(_found = new SocialSearchViewModel(() => guildController.GuildId == Guid.Empty));
        if (AtWork)
            SearchDefault();
    }

    public void OnGuildSearchButtonClicked()
    {
        if (!IsTagComplete && NameInput.Text.Length == 0)
        {
            s_log.Debug(() => "Search input dismissed (cancelled)");
            return;
        }

        var name = GuildDiscovery.Simplify(NameInput.Text);
        var tag = IsEnabled(GameFeature.GuildSearchSimplifiedTag) ? GuildDiscovery.Simplify(TagInput.Text) : TagInput.Text;
        _found.Guilds = [];
        _found.IsAsked = true;
        Search((IsTagComplete, IsEnabled(GameFeature.GuildDiscoveryQuery)) switch
        {
            (false, true) => Guilds.DiscoverMultipleGuildsByName(name, Show),
            (false, false) => Guilds.CoDiscoverGuildsByName(Show, name),
            (true, true) => Guilds.DiscoverMultipleGuildsByNameAndTag(name, tag, Show),
            (true, false) => Guilds.CoDiscoverGuildsByNameAndTag(Show, name, tag),
        });
    }

    public void OnRefreshClicked()
    {
        if (NameInput.Text.Length == 0)
            SearchDefault();
        else
            OnGuildSearchButtonClicked();
    }

    public void OnGuildCreateButtonClicked() => GuildCreatePopup.Open(Guilds, newGuild: true);

    protected override void OnCreate()
    {
        foreach (var input in (TextInput[])[NameInput, TagInput])
        {
            input.Changed.Listen(OnSearchStringChanged);
            input.Ended.Listen(_ =>
            {
                if (input.Keyboard == KeyboardStatus.Done)
                    OnGuildSearchButtonClicked();
            });
        }
    }

    protected override void OnEnable()
    {
        if (IsInitialized)
            SearchDefault();
    }

    protected override void OnFrame()
    {
        if (IsInitialized && NameInput.Text.Length == 0 && Guilds.HavePendingRequestsChanged())
            _found.MarkDirty();
    }

    protected override void OnDestroy() => Leave();

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: true);

    private void Leave()
    {
        if (!IsInitialized)
            return;
        Guilds.GuildStateChanged -= OnGuildStateChanged;
        Guilds.JoinFailed -= OnJoinFailed;
        Inbox.InboxChanged -= OnInboxChanged;
    }

    private void SearchDefault()
    {
        _found.IsAsked = false;
        Search(IsEnabled(GameFeature.GuildDiscoveryQuery) ? Guilds.DiscoverMultipleGuilds(Show) : Guilds.CoDefaultGuildDiscovery(Show));
    }

    private void Search(IEnumerator search)
    {
        // The answer to an earlier question would come in between.
        _search?.Stop();
        _found.IsSearching = true;
        _found.MarkDirty();
        _search = StartRoutine(search);
    }

    private void Show(List<GuildDiscovery> guilds, bool isComplete)
    {
        s_log.Debug(() => $"Discovered {guilds.Count} guilds..");
        List<GuildSearchItem> rows = [];
        foreach (var guild in guilds.Where(guild => !guild.Excluded))
        {
            var row = new GuildSearchItem(guild, Guilds, PlayerInfos);
            if (guild.GuildId != Guid.Empty && row.Name.Length > 0)
                rows.Add(row);
            else
                s_log.Warn(() => "Skipping invalid guild in discovery results! (name or id empty)");
        }

        _found.Guilds = rows;
        _found.IsSearching = !isComplete;
        _found.MarkDirty();
        Scroll.VerticalPosition = 1;
    }

    private void OnSearchStringChanged(string text)
    {
        if (GuildInvitation.Find(text) is { } invitation)
        {
            NameInput.Text = "";
            FrameRoutineRunner.Instance.Owner.Get<DeepLinkDispatcher>()?.OnDeepLink(invitation);
            return;
        }

        if (IsInitialized && NameInput.Text.Length == 0 && !IsTagComplete)
            SearchDefault();
    }

    private void OnInboxChanged(Guid senderId, InboxModel inbox, InboxChangeType type, bool isClean) => _found.MarkDirty();

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        if (!AtWork)
            return;
        if (state == GuildState.Normal)
            PopupManager.Instance.Get<SocialWidget>(widget => widget.ChangeMode(SocialWidget.SocialMode.Chat));
        else if (state == GuildState.None)
            SearchDefault();
    }

    private void OnJoinFailed(Guid guildId)
    {
        if (AtWork)
            GuildController.ShowGuildIsFull(PopupManager.OpenFlags.Default);
    }
}
