namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class UnmutePlayerCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid Target;

    public UnmutePlayerCommand() { }

    public UnmutePlayerCommand(PlayerModel player, Guid target)
    {
        Player = new ModelRef<PlayerModel>(player);
        Target = target;
    }

    public override void Execute(ModelCommandContext context) => Player.Ref.MutedPlayers.Remove(Target);
}
