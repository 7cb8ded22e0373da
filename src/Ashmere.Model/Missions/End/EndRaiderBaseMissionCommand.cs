namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class EndRaiderBaseMissionCommand : EndTieredMissionCommand
{
    public EndRaiderBaseMissionCommand() { }

    public EndRaiderBaseMissionCommand(PlayerModel player, bool isVictory, bool arEnabled)
        : base(player, isVictory, arEnabled)
    {
    }

    protected override GachaSource Source => GachaSource.EndRaiderBaseMission;

    protected override string LevelWonKey => BlackboardModel.LocksRaiderBaseLevelWon;

    protected override IEnumerable<string> GetCompanionIds() => [Combat.CompanionId, .. Combat.CompanionIds ?? []];

    protected override void HandleFatigue(ModelCommandContext context) => HandleRaiderMissionFatigue(context);
}
