namespace Ashmere.UX;

/// <summary>The guilds that were found. Each row knows what can be done about it.</summary>
public sealed class SocialSearchViewModel(Func<bool> mayFound) : ViewModelBase
{
    public List<GuildSearchItem> Guilds { get; set; } = [];

    public bool IsSearching { get; set; }

    /// <summary>For a name or a tag, not just for whoever is around.</summary>
    public bool IsAsked { get; set; }

    public string Nothing => IsAsked
        ? Localization.Instance.GetText("SocialSearchView.Nothing")
        : Localization.Instance.GetText("SocialChatView.JoinGuildInvitation.IntroNoGuildsFoundCreateNew");

    public bool IsEmpty => !IsSearching && Guilds.Count == 0;

    /// <summary>Whoever has no guild can found one.</summary>
    public bool MayFound => mayFound();

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Act")
            ((GuildSearchItem)item!).Act();
        else if (action == "Info")
            ((GuildSearchItem)item!).ShowInfo();
        MarkDirty();
    }
}
