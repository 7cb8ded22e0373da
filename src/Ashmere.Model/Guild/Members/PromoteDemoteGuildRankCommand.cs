namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Moves a member one rank up or down. The leader hands on the guild by promoting a co-leader.</summary>
public sealed class PromoteDemoteGuildRankCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid TargetId;
    public bool IsPromotion;

    public PromoteDemoteGuildRankCommand() { }

    public PromoteDemoteGuildRankCommand(PlayerModel player, Guid targetId, bool isPromotion)
    {
        Player = new ModelRef<PlayerModel>(player);
        TargetId = targetId;
        IsPromotion = isPromotion;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        if (SocialHelpers.AreGuildsEnabled(Player.Ref, ged))
            context.PublishCommand(Player.Ref.GuildId, new SetGuildRankSharedCommand
            {
                TargetId = TargetId, IsPromotion = IsPromotion, GuildRanks = ged.GuildRank!,
            });
    }
}
