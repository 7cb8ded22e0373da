namespace Ashmere.UX;

/// <summary>The guild that is proposed.</summary>
public sealed class JoinGuildInvitationViewModel : ViewModelBase
{
    /// <summary>One or none, as the search shows it.</summary>
    public List<GuildSearchItem> Guilds { get; private set; } = [];

    public bool IsSearching { get; private set; }

    public string Intro => Guilds.Count > 0
        ? Localization.Instance.GetText("SocialChatView.JoinGuildInvitation.IntroText")
        : Localization.Instance.GetText("SocialChatView.JoinGuildInvitation.IntroNoGuildsFoundCreateNew");

    public bool IsNothingFound => !IsSearching && Guilds.Count == 0;

    public bool HasOthers => World.Current.Use<OutsideServices>().HasOthers;

    public void Show(GuildSearchItem? guild, bool isSearching)
    {
        (Guilds, IsSearching) = (guild == null ? [] : [guild], isSearching);
        MarkDirty();
        if (isSearching || !StoryManager.Instance.IsGuildJoinTutorialAvailable())
            return;
        // Where nobody has a guild, there is nothing to point at, and the badge that led here has told its news.
        if (guild != null)
            StoryManager.Instance.Event(GameEvent.GuildJoinTutorialConditionsMet, null);
        else
            StoryManager.Instance.MarkCheckpoint(Checkpoint.GuildJoinTutorialStarted);
    }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "Act":
                ((GuildSearchItem)item!).Act();
                break;
            case "Info":
                StoryManager.Instance.Event(GameEvent.AbortContextTutorial, null);
                ((GuildSearchItem)item!).ShowInfo();
                break;
        }

        MarkDirty();
    }
}
