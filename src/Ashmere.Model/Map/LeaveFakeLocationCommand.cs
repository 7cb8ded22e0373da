namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LeaveFakeLocationCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public LeaveFakeLocationCommand() { }

    public LeaveFakeLocationCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context) => Player.Ref.CurrentlyVisitedFakeLocationId = null;
}
