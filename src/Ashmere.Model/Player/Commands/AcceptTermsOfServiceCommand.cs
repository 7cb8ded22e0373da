namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AcceptTermsOfServiceCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public AcceptTermsOfServiceCommand() { }

    public AcceptTermsOfServiceCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context) => Player.Ref.TermsOfServiceAcceptedTimestamp = context.Time;
}
