/*
 * Stands for one guild in a list or on a card and offers the one action that is open to the
 * player. State is worked out on each read from the guild's details and the player's own
 * situation, and Act follows it. Joining and requesting both pass through Ask, which lets the
 * player back out before anything is sent.
 */
namespace Ashmere.UX;

/// <summary>A guild that was found, and what the player can do about it now.</summary>
public sealed class GuildSearchItem(GuildDiscovery details, GuildController guilds, PlayerInfoController playerInfos)
{
    private readonly int _memberCap = Ged.Instance.GetConfig<int>("Guild.MemberCap");

    public enum JoinState
    {
        /// <summary>Who has a guild can only look at others.</summary>
        View,
        Requested,
        Full,
        Banned,
        Join,
        Request,
    }

    public GuildDiscovery Details { get; } = details;

    public string Name => DiscoveryClientHelper.GetFilteredName(Details, CanEdit);

    public string MemberInfo => $"{Details.MemberCount}/{_memberCap}";

    /// <summary>Empty for a guild without a place.</summary>
    public string Distance => Details.Location is { } place && !new GeoCoordinates(place).IsZero()
        ? Localization.Instance.GetText("GuildSearchItem.DistanceFormatKilometers.Label", (long)Math.Round(guilds.GetDistanceFromPlayer(place) / 1000))
        : "";

    public bool IsLocked => !Details.IsOpen;

    /// <summary>
    /// The first condition that holds wins. With a cap of 50, a guild of 50 that has a pending
    /// request from the player is Requested, so the request can still be cancelled; without the
    /// request it is Full, even if the player is banned there.
    /// </summary>
    public JoinState State =>
        guilds.GuildId != Guid.Empty ? JoinState.View
        : guilds.GetPendingRequestStatus(Details.GuildId) != null ? JoinState.Requested
        : Details.MemberCount >= _memberCap ? JoinState.Full
        : guilds.Player.BannedFromGuilds.Contains(Details.GuildId) ? JoinState.Banned
        : Details.IsOpen ? JoinState.Join
        : JoinState.Request;

    /// <summary>
    /// True for the player's own guild alone, and then only with the right to edit its details.
    /// </summary>
    private bool CanEdit => Details.GuildId == guilds.GuildId && guilds.CanEditDetails();

    /// <summary>What the row's button does.</summary>
    public void Act()
    {
        // Full and Banned have no case, so the button does nothing for them.
        switch (State)
        {
            case JoinState.View:
                ShowInfo();
                break;
            case JoinState.Requested:
                guilds.CancelJoinRequest(Details.GuildId, playerCancelled: true);
                break;
            case JoinState.Join:
                Ask(() => guilds.JoinOpenGuild(Details), GameEvent.GuildJoinButtonTapped);
                break;
            case JoinState.Request:
                Ask(() => guilds.RequestJoinGuild(Details), GameEvent.GuildRequestJoinButtonTapped);
                break;
        }
    }

    public void ShowInfo() => GuildInfoPopup.Open(Details.GuildId, guilds, playerInfos);

    /// <summary>
    /// The join and the tap event wait for the answer to the cooldown prompt. A refusal leaves both
    /// undone, so the story hears of taps that were followed through.
    /// </summary>
    private void Ask(Action join, GameEvent tapped) => guilds.DisplayJoinCooldownWarningPromptIfNeeded(
        DiscoveryClientHelper.GetFilteredName(Details, canEditDetails: false),
        accepted =>
        {
            if (!accepted)
                return;
            join();
            StoryManager.Instance.Event(tapped, null);
        });
}
