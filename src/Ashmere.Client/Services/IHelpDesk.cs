namespace Ashmere.Client.Services;

/// <summary>An outside help desk with screens of its own. Without one its pages open in the browser, if the build names any; else the ways to it hide.</summary>
public interface IHelpDesk
{
    /// <summary>How many answers the player hasn't read.</summary>
    event Action<int>? UnreadCountChanged;

    event Action? InboxMessageReceived;

    /// <summary>What the player did there, such as "NewConversationStarted" or "SessionEnded".</summary>
    event Action<string> Happened
    {
        add { }
        remove { }
    }

    /// <param name="page">A path such as "faq", "faq/12", "conversation" or "inbox".</param>
    /// <param name="playerData">What support sees of the player: the fields of an issue, each with its kind, further data with tags, and the last lines of the log.</param>
    void Show(string page, IReadOnlyDictionary<string, object> playerData);

    /// <summary>Whom support answers.</summary>
    void SetNameAndEmail(string name, string email)
    {
    }

    /// <summary>Lets support choose by them who gets a message.</summary>
    /// <param name="playerData">See <see cref="Show"/>.</param>
    void AddCampaignProperties(IReadOnlyDictionary<string, object> playerData)
    {
    }
}
