namespace Ashmere;

using System.Collections;
using Ashmere.Combat;
using Ashmere.Content;
using Ashmere.Model.Combat;
using Ashmere.States;
using Ashmere.UX;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Popup;

/// <summary>Fights for scripts.</summary>
internal static class ScriptFight
{
    /// <summary>From the map, without a walk to where the fight is.</summary>
    public static IEnumerator Open(string[] wishes)
    {
        while (StateManager.Instance.CurrentState is not MapViewState || !MapState.MasterMapState)
            yield return null;
        var session = GrownPlayer.Session!;
        session.Pipeline.ExecuteCommand(OpenFightCommand.Choose(session.Player!, wishes));
        StateManager.Instance.ApplyStateTransition("combat");
        while (StateManager.Instance.CurrentState is not ShootingState || PopupManager.Instance.GetFromCache<CombatHUD>() is not { State: PopupBase.PopupState.Open })
            yield return null;
    }

    /// <summary>Until it is over, or until a lesson hands something over in its middle.</summary>
    public static IEnumerator Win(World world)
    {
        var fight = world.Find<CombatController>()!;
        var bot = world.Routines.Start(null, new FightBot(fight, part: Model.Combat.ColliderType.Head).Play());
        while (StateManager.Instance.CurrentState is ShootingState && !PopupManager.Instance.IsOpen<RewardPopup>())
        {
            // How hard the fight is must not decide what comes after it. Bait only ends with the player's strength.
            if (fight.Model is { InfiniteMode: false, PlayerActor: { IsAlive: true } player })
                player.Health = player.MaxHealth;
            foreach (var rescuee in fight.Model.Rescuees?.Where(rescuee => rescuee.IsAlive) ?? [])
                rescuee.Health = rescuee.MaxHealth;
            // Against raiders the team is all there is. It gets wounds, but doesn't fall.
            if (fight.Model.IsHumanEnemiesMission)
                fight.Model.AliveCompanions.ForEach(hero => hero.Health = FixedPoint.Max(hero.Health, hero.MaxHealth / 5));
            yield return null;
        }

        bot.Stop();
    }

    /// <summary>The player wakes them all, and lowers his weapon.</summary>
    public static IEnumerator Lose(World world)
    {
        var fight = world.Find<CombatController>()!;
        var session = GrownPlayer.Session!;
        if (fight.Model.IsHumanEnemiesMission)
        {
            // Raiders wait for the first shot, and how well the team fights must not decide it.
            fight.Model.RegisterFirstShot(fight.GetTime(), session.Player!.TalentEvents);
            fight.Model.AliveCompanions.ForEach(hero => hero.Health = 1);
        }

        while (!PopupManager.Instance.IsOpen<MissionEndPopup>())
        {
            if (PopupManager.Instance.IsOpen<RotlingIntroductionPopup>())
                PopupManager.Instance.GetFromCache<RotlingIntroductionPopup>()?.StartClosingRoutine();
            session.Pipeline.ExecuteCommand(new AggroAllRotlingsCommand(fight.Model));
            fight.Model.HumanEnemies.ForEach(raider => raider.Health = raider.MaxHealth);
            yield return Wait.Seconds(1);
        }
    }
}
