namespace Ashmere.Combat;

using Korvane.Sdk.Logging;
using MissionEnvironment = Ashmere.Combat.CombatAssetHolder.MissionEnvironment;

/// <summary>Puts a place into the fight's scene, and takes it away again.</summary>
public sealed class CombatEnvironmentLoader : SceneComponent
{
    private const string Preference = "LastFightPlaces";

    private static readonly ILog s_log = LogManager.GetLogger<CombatEnvironmentLoader>();

    private CombatEnvironment? _environment;

    /// <summary>Each once, the latest first, and also from before the game was closed.</summary>
    private string[] LastPlaces => Split(World.Use<Preferences>().GetText(Preference));

    /// <summary>Any place that suits the mission; the same mission may be fought in another one the next time.</summary>
    public void LoadCombatEnvironment(MissionType mission, int rescuees, int tier, int maxTier)
    {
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
        if (environments.Count == 0)
            throw new ArgumentOutOfRangeException($"{kind} environments must be greated than zero");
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
        World.Use<Preferences>().Set(Preference, string.Join(' ', LastPlaces.Where(place => place != environmentToLoad.Name).Prepend(environmentToLoad.Name)));
    }

    /// <summary>Where the player hasn't fought for longest, of names with blanks in between.</summary>
    public string? FindFreshest(string environments) => Split(environments).MaxBy(GetAge);

    public void LoadTournamentCombatEnvironment(MissionEnvironment environmentToLoad, string missionId)
    {
        LoadCombatEnvironment(environmentToLoad);
        (_environment as TournamentCombatEnvironment)?.SetTournamentTheme(missionId);
    }

    public void UnloadCombatEnvironment()
    {
        _environment?.Cleanup();
        _environment?.Owner.Destroy();
        _environment = null;
    }

    private static string[] Split(string environments) => environments.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>How many other places came since, whether or not a lamp stood there ("StreetDark" is in the street).</summary>
    private int GetAge(string environment) =>
        Array.FindIndex(LastPlaces, place => place.StartsWith(environment, StringComparison.Ordinal)) is >= 0 and var age ? age : int.MaxValue;

    private MissionEnvironment Draw(List<MissionEnvironment> environments)
    {
        var others = environments.FindAll(environment => GetAge(environment.Name) > 0);
        return others.Count == 0 ? environments[0] : others[Chance.Range(0, others.Count)];
    }
}
