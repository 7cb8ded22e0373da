namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Any member's game may notice who doesn't come any more. The guild looks again before it acts.</summary>
public sealed class HandleGuildInactivityCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public InactiveGuildMember InactiveLeader;
    public List<InactiveGuildMember> InactiveMembers = [];

    /// <summary>With the next field: what the members read in the chat, with a place for the number of players.</summary>
    public string? DemotionMessage;

    public string? AutokickMessage;

    public HandleGuildInactivityCommand() { }

    public HandleGuildInactivityCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context) => context.PublishCommand(
        Player.Ref.GuildId,
        new HandleGuildInactivitySharedCommand
        {
            InactiveLeader = InactiveLeader,
            InactiveMembers = InactiveMembers,
            DemotionMessage = DemotionMessage,
            AutokickMessage = AutokickMessage,
            RemovalInfo = new GuildModel.MemberRemovalInfo(context.Time, Player.Ref, context.GetGed()),
        });
}
