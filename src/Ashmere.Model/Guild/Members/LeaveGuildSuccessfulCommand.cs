namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LeaveGuildSuccessfulCommand : TrustedCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        // The player may have another guild by now.
        if (player.GuildId == GuildId)
            player.GuildId = player.GuildQuestModelId = Guid.Empty;
        if (GuildId != Guid.Empty)
            context.UnloadSharedModel(GuildId);
    }
}
