namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The guild has no such flag, so the player is where he was.</summary>
public sealed class RefuseRallyFlagLocationTrustedCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string RallyFlagId = "";

    public override void Execute(ModelCommandContext context)
    {
        if (Player.Ref.CurrentlyVisitedRallyFlagId == RallyFlagId)
            Player.Ref.CurrentlyVisitedRallyFlagId = null;
    }
}
