namespace Ashmere.UX;

/// <summary>One line of the chat, in words that this player reads.</summary>
public sealed class ChatLine(GuildController.ChatMessage message)
{
    private bool _isAsked, _isSelf;

    public FeedItemBehaviour.FeedItemType Type => message.FeedItemType;

    public Guid SpeakerId => message.SenderId;

    /// <summary>With the next two, known once the speaker's card is there.</summary>
    public Guid SpeakerInboxId { get; private set; }

    public string Speaker { get; private set; } = "";

    public PortraitInfo? Portrait { get; private set; }

    public long TimestampUtc => message.Message.Time;

    public string Title => message.Message is SystemChatSharedMessage system ? SystemChatMessageBuilder.GetMessageTitle(system) : Speaker;

    /// <summary>What players wrote has no markup of its own.</summary>
    public string Text => message.Message is SystemChatSharedMessage system
        ? SystemChatMessageBuilder.GetMessageBody(system, Speaker, _isSelf)
        : TextHelpers.Escape((message.Message as ChatSharedMessage)?.Message);

    /// <summary>Looks up who speaks, once.</summary>
    public void AskForSpeaker(PlayerInfoController players, Action<ChatLine> changed)
    {
        if (_isAsked || SpeakerId == Guid.Empty)
            return;
        _isAsked = true;
        players.GetPortrait(SpeakerId, (portrait, info) =>
        {
            (Portrait, SpeakerInboxId) = (portrait, info.InboxId);
            _isSelf = info == players.Player.Info;
            Speaker = DiscoveryClientHelper.GetFilteredName(info, _isSelf);
            changed(this);
        });
    }
}
