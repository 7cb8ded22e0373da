/*
 * Picks an environment that suits a mission, copies its object under this component and stores its
 * name in the preferences, where the next draw looks it up to avoid a repeat. The mission and
 * tournament entry points both end in the overload that takes a MissionEnvironment, which sets the
 * held instance. UnloadCombatEnvironment cleans up, destroys and forgets that instance. Loading
 * doesn't do this itself, so unload before loading again.
 */
namespace Ashmere.Combat;

using Korvane.Sdk.Logging;
using MissionEnvironment = Ashmere.Combat.CombatAssetHolder.MissionEnvironment;

/// <summary>Puts a place into the fight's scene, and takes it away again.</summary>
public sealed class CombatEnvironmentLoader : SceneComponent
{
    private const string Preference = "LastFightPlace";

    private static readonly ILog s_log = LogManager.GetLogger<CombatEnvironmentLoader>();

    private CombatEnvironment? _environment;

    /// <summary>Any place that suits the mission; the same mission may be fought in another one the next time.</summary>
    public void LoadCombatEnvironment(MissionType mission, int rescuees, int tier, int maxTier)
    {
        // The guard on the first encounter arm covers both encounter types: 0 rescuees take the
        // plain list, 1 or more fall through to the rescue list.
        var assets = CombatAssetHolder.Instance;
        (var environments, var kind) = mission switch
        {
            MissionType.InfestedSite or MissionType.DynamicInfestedSite => (assets.InfestedSiteEnvironments, "Infested"),
            MissionType.Encounter or MissionType.DynamicEncounter when rescuees < 1 => (assets.EncounterEnvironments, "Encounter"),
            MissionType.Encounter or MissionType.DynamicEncounter => (assets.RescueeEncounterEnvironments, "Rescue"),
            MissionType.HumanRaiders => (assets.HumanEnemyEnvironments, "Human enemy"),
            MissionType.HumanBoss => (assets.HumanBossEnvironments, "Boss"),
            MissionType.Bait => (assets.BaitEnvironments, "Bait"),
            MissionType.Pvp => (assets.PvpEnvironments, "Pvp enemy"),
            MissionType.RaiderBase => (assets.RaiderBaseEnvironments, "Raider base"),
            _ => throw NotImplemented(),
        };
        // Draw and the indexing below both need at least one entry.
        if (environments.Count == 0)
            throw new ArgumentOutOfRangeException($"{kind} environments must be greated than zero");
        // Raider bases aren't drawn, so the order of their list matters: with three entries and a
        // maxTier of 5, tier 5 gets the third and tier 4 the first.
        LoadCombatEnvironment(mission != MissionType.RaiderBase ? Draw(environments) : tier == maxTier ? environments[^1] : environments[0]);

        ArgumentException NotImplemented()
        {
            s_log.Error(() => $"CombatEnvironmentLoader::LoadCombatEnvironment({mission},{rescuees}) mission type not implemented");
            return new ArgumentException($"No environment for {mission}", nameof(mission));
        }
    }

    public void LoadCombatEnvironment(MissionEnvironment environmentToLoad)
    {
        _environment = World.Copy(environmentToLoad.Object3D!, Transform).Get<CombatEnvironment>();
        World.Use<Preferences>().Set(Preference, environmentToLoad.Name);
    }

    /// <summary>Whether the last fight was there, also at a lamp ("StreetDark" is in the street), and also before the game was closed.</summary>
    public bool WasLast(string environment) => World.Use<Preferences>().GetText(Preference).StartsWith(environment, StringComparison.Ordinal);

    public void LoadTournamentCombatEnvironment(MissionEnvironment environmentToLoad, string missionId)
    {
        // The theme is set on the instance that this call creates, so loading comes first. An
        // environment of another class is loaded without a theme.
        LoadCombatEnvironment(environmentToLoad);
        (_environment as TournamentCombatEnvironment)?.SetTournamentTheme(missionId);
    }

    public void UnloadCombatEnvironment()
    {
        // Cleanup has to precede Destroy: a tournament environment hands its pooled effects back
        // there, and they would otherwise go down with it.
        _environment?.Cleanup();
        _environment?.Owner.Destroy();
        _environment = null;
    }

    private MissionEnvironment Draw(List<MissionEnvironment> environments)
    {
        // WasLast compares by prefix, so after "StreetDark" both "Street" and "StreetDark" drop
        // out. If that leaves nothing, the first entry is used again.
        var others = environments.FindAll(environment => !WasLast(environment.Name));
        return others.Count == 0 ? environments[0] : others[Chance.Range(0, others.Count)];
    }
}
