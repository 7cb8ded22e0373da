namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player takes his reward for the last season.</summary>
public sealed class ConsumeQuestSeasonEndRewardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public ConsumeQuestSeasonEndRewardCommand() { }

    public ConsumeQuestSeasonEndRewardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context) =>
        context.PublishCommand(Player.Ref.GuildId, new ConsumeQuestSeasonEndRewardSharedCommand { Player = Player });
}
