namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>Tells which features of the game are open to a player. Saves hold it as an empty object.</summary>
public sealed class FeatureUnlock
{
    private static readonly Dictionary<string, GameFeature> s_gameFeatures =
        Enum.GetValues<GameFeature>().Distinct().ToDictionary(feature => feature.ToString());

    /// <summary>A feature without a row in the game data is open to everyone.</summary>
    public static bool IsEnabled(PlayerModel? player, Ged? ged, GameFeature feature) =>
        player != null && ged != null
        && (GetNameByGameFeature(feature) is not { } name || IsCustomFeatureEnabled(player, ged, name));

    /// <summary>The same for features that only the game data names.</summary>
    public static bool IsCustomFeatureEnabled(PlayerModel? player, Ged? ged, string featureName) =>
        player != null && ged != null
        && (ged.Find<FeatureUnlocks>(featureName) is not { } row
            || (row.MasterEnabled && player.Checkpoints.IsPassed(row)));

    /// <summary>The features that at least one of the checkpoints opens.</summary>
    public static List<FeatureUnlocks> GetFeatureUnlocksByCheckpoints(Ged ged, ICollection<string> checkpoints) =>
        ged.Where<FeatureUnlocks>(row =>
            row.MasterEnabled
            && row.Requirement != null
            && GetGameFeatureByName(row.Id) != GameFeature.None
            && row.Requirement.Exists(requirement => checkpoints.Contains(requirement.CheckpointId)));

    /// <summary><see cref="GameFeature.None"/> for an unknown name.</summary>
    public static GameFeature GetGameFeatureByName(string name) => s_gameFeatures.GetValueOrDefault(name);

    public static string? GetNameByGameFeature(GameFeature feature) => Enum.GetName(feature);
}
