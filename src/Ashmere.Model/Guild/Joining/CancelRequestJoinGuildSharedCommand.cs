namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class CancelRequestJoinGuildSharedCommand : SharedCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(SharedCommandContext context) =>
        context.GetModel<GuildModel>(nameof(CancelRequestJoinGuildSharedCommand))?.RemoveJoinRequest(context.SenderId);
}
