namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class AcceptPrivacyPolicyCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public AcceptPrivacyPolicyCommand() { }

    public AcceptPrivacyPolicyCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context) => Player.Ref.PrivacyPolicyAcceptedTimestamp = context.Time;
}
