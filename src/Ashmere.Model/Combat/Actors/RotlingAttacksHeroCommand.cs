/*
 * Takes a rotling's strike through the talent handlers, lowers the companion's health and adds the
 * matching share of rest to his lasting record. CombatHero holds the health of this fight, while
 * Hero keeps the fatigue beyond it, so both must stand for the same companion. If the strike kills
 * him, the fight loses him last, after his fatigue has been noted.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>A rotling strikes a companion, whose wounds it will have to rest for after the fight.</summary>
public sealed class RotlingAttacksHeroCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>The player's lasting record of the companion.</summary>
    public ModelRef<HeroModel> Hero = null!;

    public ModelRef<CombatHeroModel> CombatHero = null!;
    public ModelRef<RotlingModel> Rotling = null!;

    public RotlingAttacksHeroCommand() { }

    public RotlingAttacksHeroCommand(PlayerModel player, HeroModel hero, CombatHeroModel combatHero, RotlingModel rotling)
    {
        Player = new ModelRef<PlayerModel>(player);
        Hero = new ModelRef<HeroModel>(hero);
        CombatHero = new ModelRef<CombatHeroModel>(combatHero);
        Rotling = new ModelRef<RotlingModel>(rotling);
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        var player = Player.Ref;
        var combat = player.Combat!;
        var companion = CombatHero.Ref;
        var time = combat.GetTime(context);
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        // Comes before the early return, so the rotling carries out its attack even when the
        // companion is already dead or there is no mission.
        var damage = Rotling.Ref.Attack(time, ged);
        if (companion.IsDead || player.Mission?.Ref is not { } mission)
            return;

        var owner = player.GetTalentHeroId(companion);
        var attack = new RotlingAttacksHeroParameters(companion, damage, time);
        player.TalentEvents.OnRotlingAttacksHero.Invoke(attack, owner);
        // Capped at the health that is left: a strike of 50 against 30 takes 30, and only these 30
        // count for fatigue and analytics.
        var dealt = FixedPoint.Min(companion.Health, attack.Damage);
        companion.Health -= dealt;
        context.AnalyticsManager.Analytics.RecordField("damage", (float)dealt);

        // Who loses all health has to rest as long as the mission may tire anybody.
        var fatigue = new HeroAddFatigueParameters(GetFullFatigueMs(mission, ged) / companion.MaxHealth * dealt);
        player.TalentEvents.OnHeroAddFatigue.Invoke(fatigue, owner);
        Hero.Ref.FatiguedUntilUtcUnixMs += (long)fatigue.Fatigue;
        // Dead companions were turned away above, so this is the strike that killed him.
        if (companion.IsDead)
            combat.LoseCompanion(companion, time, ged, player.TalentEvents);
    }

    /// <summary>
    /// The rest in milliseconds for losing all health, less the percentage in InitialFatigue. With
    /// 60 minutes and an InitialFatigue of 25 it is 60 * 75 * 60000 / 100 = 2,700,000, or 45
    /// minutes; losing 30 of 120 health then adds 675,000.
    /// </summary>
    private static FixedPoint GetFullFatigueMs(MissionModel mission, Ged ged)
    {
        var subtype = ged.Get<MissionSubtype>(mission.MissionSubtypeId!);
        var minutes = subtype.MissionType == MissionType.Bait
            ? ged.GetConfig<int>("Combat.BaitFatigueMinutes")
            : ged.GetPlayerLevel(mission.CurrentLevel).FatigueCooldownMinutes;
        return minutes * (100 - subtype.InitialFatigue) * 60000 / 100;
    }
}
