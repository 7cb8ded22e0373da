/*
 * Creates the player's fight from the current mission, after deleting the models of earlier ones.
 * The mission must be set beforehand. CreateCombatWeaponsCommand and then
 * CreateCombatActorsCommand fill the fight, while at a bait IncrementInfiniteModeWaveCommand
 * starts the waves.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Opens the fight of the player's mission. Weapons and actors come with the commands after it.</summary>
public sealed class InitCombatCommand : ModelCommand, IReadOnlyModelCommand, IDesyncCheckingCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public InitCombatCommand() { }

    public InitCombatCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var mission = player.Mission!.Ref;
        var ged = context.GetGed();
        var type = mission.GetUnwrappedMissionType(ged);
        // Has to come before the new fight is created, or that one would be deleted with the
        // others.
        ForgetEarlierFights(context.ModelService);
        var combat = player.Combat = context.ModelService.Create<CombatModel>();
        // Missions against humans bring a whole team of companions; others bring a list with a
        // single id.
        combat.Init(
            (int)context.Time,
            player,
            type,
            player.GetItemIdIfAvailable(mission.ForcedWeaponId, player.CurrentWeaponId),
            type is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase
                ? player.GetAttackTeamInInventory(mission.ForcedCompanionsIds)
                : [player.GetItemIdIfAvailable(mission.ForcedCompanionId, player.CurrentCompanionId)]);
        combat.InfiniteMode = type == MissionType.Bait;
        if (!combat.InfiniteMode)
            return;

        // The first wave begins with a command of its own.
        combat.InfiniteModeCurrentWave = 0;
        // IncrementInfiniteModeWaveCommand finds its waves by this type and the wave number, which
        // it raises from 0 to 1 before its first lookup.
        combat.BaitType = BaitHelpers.GetBaitTypeFromFlavorId(ged, mission.FlavorId);
        if (mission.IsTournamentMission)
            InitTournamentMultiplier(player, mission, combat, ged);
    }

    public Model GetModelForDesyncCheck() => Player.Ref.Combat!;

    /// <summary>Only now: what still flew when the last one ended may have named its models until the player left.</summary>
    private static void ForgetEarlierFights(IModelManager models)
    {
        foreach (var model in models.GetAllModels().Values.Where(model => model is CombatModel or CombatActorModel))
            models.Delete(model);
    }

    private static void InitTournamentMultiplier(PlayerModel player, MissionModel mission, CombatModel combat, Ged ged)
    {
        // The tournament, division and round are read from the mission's id itself, so a
        // tournament mission whose id doesn't parse can't be started.
        if (!TournamentParser.TryParseMissionId(mission.Id, out var tournament, out var division, out var round, out _))
            throw new AccessViolationException($"TournamentMission with invalid Id:{mission.Id}");
        // When the lookup has no such round, the fight simply keeps the multiplier it has.
        if (ged.TournamentLookup.TryGet(tournament, division, round, out var divisionRound))
            combat.UpdateBaseMultiplier(
                player.GetTournamentLoadOut(tournament)!.CalculateHooksMultipliers(ged, divisionRound.GetHooksInLists(null)));
    }
}
