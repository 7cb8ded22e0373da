namespace Ashmere.Model;

/// <summary>What a member may do by rank. The game data's rank rows have a flag of the same name for each.</summary>
public enum GuildRankAction
{
    Promote = 0,
    Demote = 1,
    Kick = 2,
    Ban = 3,
    EditGuild = 4,
    ToggleOpen = 5,
    Accept = 6,
    SetLocation = 7,
    SendInvitationClosed = 8,
    SendInvitationOpen = 9,
    EditLanguage = 10,
    Unban = 11,
}
