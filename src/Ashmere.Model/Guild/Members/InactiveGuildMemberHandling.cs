namespace Ashmere.Model;

/// <summary>What a guild does about somebody who doesn't come any more.</summary>
public enum InactiveGuildMemberHandling : byte
{
    None = 0,
    Demote = 1,
    Kick = 2,
}
