namespace Ashmere.UX;

/// <summary>Somebody who was shown out, and may be let in again.</summary>
public sealed class GuildBannedPlayerViewModel : GuildMemberViewModel
{
    public bool IsSelectedForUnbanning { get; set; }
}
