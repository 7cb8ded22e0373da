namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SetHeroTeamCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>Hero item ids in slot order.</summary>
    public List<string> Team = null!;

    public SetHeroTeamCommand() { }

    public SetHeroTeamCommand(PlayerModel player, List<string> team)
    {
        Player = new ModelRef<PlayerModel>(player);
        Team = team;
    }

    public override void Execute(ModelCommandContext context) => Player.Ref.AttackTeam = [.. Team];
}
