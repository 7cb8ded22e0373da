/*
 * Hands the guild's filtered tag, two icon ids and two colour ids to the symbol whenever the bound
 * value changes; null leaves the last emblem standing.
 */
namespace Ashmere.UX;

/// <summary>The emblem of a guild.</summary>
public sealed class MviGuildSymbol : ValueBinding
{
    public GuildSymbol Target { get; set; } = null!;

    public override void Changed(object? oldValue, object? newValue)
    {
        if (newValue == null)
            return;
        var guild = (GuildDiscovery)newValue;
        Target.Set(DiscoveryClientHelper.GetFilteredTag(guild, canEditDetails: false),
            guild.SymbolIcon1Id, guild.SymbolIcon2Id, guild.SymbolColor1Id, guild.SymbolColor2Id);
    }
}
