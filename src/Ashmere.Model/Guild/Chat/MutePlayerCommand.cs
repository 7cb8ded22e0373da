namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player no longer wants to read what somebody writes.</summary>
public sealed class MutePlayerCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid Target;

    public MutePlayerCommand() { }

    public MutePlayerCommand(PlayerModel player, Guid target)
    {
        Player = new ModelRef<PlayerModel>(player);
        Target = target;
    }

    public override void Execute(ModelCommandContext context) => Player.Ref.MutedPlayers.TryAdd(Target, context.Time);
}
