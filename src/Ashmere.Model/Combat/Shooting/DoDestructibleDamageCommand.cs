namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>A barrel or another prop explodes.</summary>
public sealed class DoDestructibleDamageCommand : ExplosionCommand
{
    private const string Barrel = "ExplodingBarrel";

    public ModelRef<PlayerModel> Player = null!;

    /// <summary>1 in the middle of the blast, 0 at its edge.</summary>
    public List<FixedPoint> TargetDistanceMultipliers = [];

    public List<ModelRef<CombatActorModel>> DestructibleTargets = [];

    /// <summary>The row of the throwables that explodes alike.</summary>
    public string? ExplodingEntityId;

    public DoDestructibleDamageCommand() { }

    public DoDestructibleDamageCommand(
        PlayerModel player, List<CombatActorModel> targets, List<FixedPoint> distanceMultipliers, string explodingEntityId)
    {
        Player = new ModelRef<PlayerModel>(player);
        TargetDistanceMultipliers = [.. distanceMultipliers];
        DestructibleTargets = [.. targets.Select(target => new ModelRef<CombatActorModel>(target))];
        ExplodingEntityId = explodingEntityId;
        CheckTargets(DestructibleTargets, TargetDistanceMultipliers);
    }

    private protected override CombatModel.KillAccessory KillAccessory => CombatModel.KillAccessory.DestructibleProp;

    private protected override string DamageMultiplierKey => "HumanEnemies.DestructibleDamageMultiplier";

    public override void Execute(ModelCommandContext context)
    {
        CheckTargets(DestructibleTargets, TargetDistanceMultipliers);
        var player = Player.Ref;
        var combat = player.Combat
            ?? throw new InvalidOperationException("DoDestructibleDamageCommand executed with combat already over.");
        if (string.IsNullOrEmpty(ExplodingEntityId))
            throw new InvalidOperationException("DoDestructibleDamageCommand executed with no exploding entity.");

        var definition = context.GetGed().Get<Throwable>(ExplodingEntityId);
        combat.RegisterFirstShot(combat.GetTime(context), player.TalentEvents);
        combat.LastNumOfTargetsHitWithDestructible =
            Explode(context, player, definition, DestructibleTargets, TargetDistanceMultipliers);
    }

    private protected override FixedPoint DrawDamage(CombatModel combat, Ged ged) =>
        DamageHelpers.GetDestructibleDamage(ExplodingEntityId!, combat.Random, ged);

    private protected override FixedPoint ApplyTalents(PlayerModel player, FixedPoint damage, Ged ged)
    {
        if (ExplodingEntityId != Barrel)
            return damage;
        var mission = player.Mission!.Ref;
        var parameters = new ExplodingBarrelDamageParameters(ged, mission.CurrentLevel + mission.PowerLevelDelta, damage);
        player.TalentEvents.OnExplodingBarrelDamage.Invoke(parameters, null);
        return parameters.Damage;
    }
}
