namespace Ashmere.Client.Services;

/// <summary>Where the player stands with guilds.</summary>
public enum GuildState
{
    Uninitialized = 0,

    /// <summary>No guild, and free to join or found one.</summary>
    None = 1,

    /// <summary>Also the state of players to whom guilds aren't open yet.</summary>
    Loading = 2,
    Creating = 3,
    Joining = 4,

    /// <summary>The player has left; the backend hasn't let go of the guild yet.</summary>
    Leaving = 5,
    Normal = 6,
}
