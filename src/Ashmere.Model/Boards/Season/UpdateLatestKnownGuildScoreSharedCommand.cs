namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>Kept for older games.</summary>
public sealed class UpdateLatestKnownGuildScoreSharedCommand : SharedCommand
{
    public LeaderboardEntry Entry = null!;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        guild.LatestKnownScore = int.Max(guild.LatestKnownScore, Entry.Score);
    }
}
