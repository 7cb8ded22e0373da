namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player came too late. The game tells so when it sees this command.</summary>
public sealed class GuildFullCommand : TrustedCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        context.AnalyticsManager.RegisterAnalyzable(Player.Ref, null);
    }
}
