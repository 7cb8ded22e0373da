namespace Ashmere;

using Ashmere.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>An evening that counts for every square of a guild's board, whatever it asks for. Only scripts and tests have such evenings.</summary>
public sealed class PlayEveningCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>How often each thing is done.</summary>
    public int Amount;

    public override void Execute(ModelCommandContext context)
    {
        List<CombatActorCount> kills = [new() { Count = Amount, Tags = "AnyRotling Regular Slim Rotten Spiked Armored Explosive Tank Hushling" }];
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData
            {
                QuestHooks =
                [
                    QuestHook.WinBattle, QuestHook.KillEnemy, QuestHook.HeadshotKill, QuestHook.GrenadeKill, QuestHook.ClearStash,
                    QuestHook.ClearMission, QuestHook.UpgradeCard, QuestHook.LeaveRescuee,
                ],
                Count = Amount,
                Cards = [new CardWithAmount { Id = "x", Amount = 1, Tags = "Pistol Shotgun Rifle SMG Assault LMG Bow Melee AnyWeapon AnyHero" }],
                KillCounts = kills,
                HeadshotKillCounts = kills,
                GrenadeKillCounts = kills,
                MissionTag = "AnyMission AnyInfestedSite",
                BuildingTags = "Safehouse",
            },
            Player,
            context);
    }
}
