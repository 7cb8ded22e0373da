namespace Ashmere.Model;

/// <summary>What the player did to the name while editing the public card.</summary>
public enum NameUpdateType : byte
{
    /// <summary>No name was given.</summary>
    None = 0,

    Unchanged = 1,
    Changed = 2,

    /// <summary>The new name is the one that the game makes up for a player without one.</summary>
    ChangedToDefault = 3,
}
