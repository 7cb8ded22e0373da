namespace Ashmere.Model;

public sealed class EndInfestedMissionCommand : EndTieredMissionCommand
{
    public EndInfestedMissionCommand() { }

    public EndInfestedMissionCommand(PlayerModel player, bool isVictory, bool arEnabled)
        : base(player, isVictory, arEnabled)
    {
    }

    protected override GachaSource Source => GachaSource.EndInfestedMission;

    protected override string LevelWonKey => BlackboardModel.LocksInfestedLevelWon;

    protected override IEnumerable<string> GetCompanionIds() => [Combat.CompanionId];

    protected override string? GetOverrideGachaId() => Mission.OverrideIntermediateGachaId;

    protected override bool IsLayoutRetained() => Mission.RetainTierLayout;
}
