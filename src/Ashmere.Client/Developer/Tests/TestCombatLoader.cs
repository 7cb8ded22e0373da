/*
 * Resolves a TestCombat into a region, a mission subtype and a flavour, from the player's visited
 * regions and the shared Ged. Instance is null until Init has run. Start makes the three lookups,
 * logs their results and then throws, while the lookups can also be called one by one.
 */
namespace Ashmere.Test.Combat;

using Korvane.Sdk.Logging;

/// <summary>
/// Finds where and against whom a test's fight would be, and tells what the game's data lacks for it. No command of the game
/// begins such a fight: scripts do, with the step "fight".
/// </summary>
public sealed class TestCombatLoader
{
    private static readonly ILog s_log = LogManager.GetLogger<TestCombatLoader>();

    private readonly PlayerModel _playerModel;

    private TestCombatLoader(PlayerModel playerModel) => _playerModel = playerModel;

    public static TestCombatLoader? Instance { get; private set; }

    public static void Init(CommandPipeline pipeline, PlayerModel playerModel, TestItemHelper itemHelper)
    {
        s_log.Info(() => "TestCombatLoader Init..");
        // Replaces an earlier loader. After the player has been rebuilt, Init must run again, or
        // regions are still drawn from the former player.
        Instance = new TestCombatLoader(playerModel);
    }

    public void Start(TestCombat combat)
    {
        // The lookups run in this order, so the first gap decides the exception: no visited
        // region, then no subtype, then no flavour.
        string region = GetRandomRegionId(), subtype = GetMissionSubtype(combat.MissionType), flavor = GetMissionFlavorId([.. combat.FlavorIds ?? []], combat.MissionType);
        s_log.Debug(() => $"Starting test combat: {combat} Region: {region}, Subtype: {subtype}, Flavor: {flavor}");
        // Reached only after each lookup has succeeded, so this message means that the data had
        // what the fight needs.
        throw new InvalidOperationException("Unable to start. Debug commands not available.");
    }

    /// <summary>
    /// Each visited region is equally likely. The count is checked first because Next(0) gives 0,
    /// and GetAt would then fail with a less telling error.
    /// </summary>
    public string GetRandomRegionId() => _playerModel.VisitedRegions.Count == 0
        ? throw new InvalidOperationException("Cannot return random region Id. Players has no VisitedRegions.")
        : _playerModel.VisitedRegions.GetAt(Random.Shared.Next(_playerModel.VisitedRegions.Count)).Key;

    /// <summary>
    /// With several rows for the type the first one wins; with none, First throws.
    /// </summary>
    public static string GetMissionSubtype(MissionType missionType) => Ged.Instance.Where<MissionSubtype>(row => row.MissionType == missionType).First().Id;

    /// <summary>The first of the given ones that exists, or else any for that kind of mission.</summary>
    public static string GetMissionFlavorId(string[] missionFlavorIds, MissionType missionType)
    {
        // The mission type matters only when none of the ids exists, so a flavour found by its id
        // may belong to another type.
        if (!TryToGetMissionFlavor(missionFlavorIds, out var flavor))
            flavor = Ged.Instance.Where<MissionFlavor>(row => row.MissionType == missionType).FirstOrDefault();
        if (flavor == null)
            throw new InvalidOperationException($"Failed to get valid MissionFlavor for: {string.Join(", ", missionFlavorIds)}, mission type: {missionType}");
        s_log.Debug(() => $"Using MissionFlavor: {flavor.Id}");
        return flavor.Id;
    }

    public static bool TryToGetMissionFlavor(string[] missionFlavorIds, out MissionFlavor? missionFlavor)
    {
        // Keeps the order of the ids: for "A" and "B" with only "B" in the data, the result is B.
        // An empty array gives null, and with it the warning and false.
        missionFlavor = missionFlavorIds.Select(id => Ged.Instance.Find<MissionFlavor>(id)).FirstOrDefault(row => row != null);
        // Matches any row that isn't null. It also copies the id into a local, because a lambda
        // can't capture an out parameter.
        if (missionFlavor is { Id: var found })
            s_log.Debug(() => $"Found {found} in the Ged");
        else
            s_log.Warn(() => $"No mission was found for the mission flavours: {string.Join(", ", missionFlavorIds)}");
        return missionFlavor != null;
    }
}
