namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>The grenade that was thrown first explodes.</summary>
public sealed class DoThrowableDamageCommand : ExplosionCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>1 in the middle of the blast, 0 at its edge.</summary>
    public List<FixedPoint> TargetDistanceMultipliers = [];

    public List<ModelRef<CombatActorModel>> ThrowableTargets = [];

    public DoThrowableDamageCommand() { }

    public DoThrowableDamageCommand(PlayerModel player, List<CombatActorModel> targets, List<FixedPoint> distanceMultipliers)
    {
        Player = new ModelRef<PlayerModel>(player);
        TargetDistanceMultipliers = [.. distanceMultipliers];
        ThrowableTargets = [.. targets.Select(target => new ModelRef<CombatActorModel>(target))];
        CheckTargets(ThrowableTargets, TargetDistanceMultipliers);
    }

    private protected override CombatModel.KillAccessory KillAccessory => CombatModel.KillAccessory.Grenade;

    private protected override string DamageMultiplierKey => "HumanEnemies.ThrowableDamageMultiplier";

    public override void Execute(ModelCommandContext context)
    {
        CheckTargets(ThrowableTargets, TargetDistanceMultipliers);
        var player = Player.Ref;
        var combat = player.Combat
            ?? throw new InvalidOperationException("DoThrowableDamageCommand executed with combat already over");
        if (combat.Throwable == null)
            throw new InvalidOperationException("DoThrowableDamageCommand executed with no throwable equipped");
        if (!combat.ThrowableThrowTimes.TryDequeue(out var throwTime))
            throw new InvalidOperationException("DoThrowableDamageCommand executed with no throwables alive");

        var definition = context.GetGed().Get<Throwable>(combat.Throwable.Id);
        var time = combat.GetTime(context);
        combat.RegisterFirstShot(time, player.TalentEvents);
        if (!CombatModel.HasFuseBurnt(time, throwTime, definition))
            throw new InvalidOperationException("DoThrowableDamageCommand executed before detonation time");

        combat.LastNumOfTargetsHitWithThrowable =
            Explode(context, player, definition, ThrowableTargets, TargetDistanceMultipliers);
    }

    private protected override FixedPoint DrawDamage(CombatModel combat, Ged ged) =>
        DamageHelpers.GetThrowableDamage(combat.Throwable, combat.Random, ged);

    private protected override FixedPoint ApplyTalents(PlayerModel player, FixedPoint damage, Ged ged)
    {
        var parameters = new GrenadeDamageParameters(ged, damage);
        player.TalentEvents.OnGrenadeDamage.Invoke(parameters, null);
        return parameters.Damage;
    }

    private protected override void OnExploded(PlayerModel player, long time) =>
        player.TalentEvents.OnGrenadeExplosion.Invoke(time, null);
}
