namespace Ashmere.Client;

using Korvane.Sdk.Core;

/// <summary>How the tournament's screens look: the places that stand out on a leaderboard, and what floats in the air of a cup.</summary>
public sealed class TournamentAssetHolder : AssetHolder<TournamentAssetHolder>
{
    public List<RankStyle> RankStyles { get; set; } = [];
    public Color DefaultLeaderboardRankColor { get; set; } = Color.White;

    /// <summary>The effects of the landing page. Some may still lie in an asset bundle.</summary>
    public List<SpriteData> LandingPageSprites { get; set; } = [];

    public RankStyle? GetRankStyle(int rank) => RankStyles.Find(style => style.Rank == rank);

    public bool RequiresLandingPageVFXAssetBundleDownloads(string id) => SpriteDefinitions.RequiresAssetBundleDownloads(FindEffect(id));

    /// <summary>A frame routine.</summary>
    public IEnumerator LoadAssetBundlesForLandingPageVFX(string id, Action<string>? completed) => SpriteDefinitions.LoadAssetBundlesFor(FindEffect(id), id, completed);

    public SceneObject GetLandingPageVFXObject(string id) =>
        FindEffect(id).Object3D ?? throw new ArgumentException($"Tournament Item with id \"{id}\" has no Object3D available.");

    private SpriteData FindEffect(string id) =>
        LandingPageSprites.Find(effect => effect.Name == id) ?? throw new ArgumentException($"Tournament Item with id {id} does not exist in TournamentAssetHolder!");

    /// <param name="Rank">From 1.</param>
    /// <param name="Icon">What the place stands on, or nothing.</param>
    /// <param name="TextColor">That of the number.</param>
    /// <param name="CustomRewardBackgroundId">Stands behind the reward for the place.</param>
    public sealed record RankStyle(int Rank, Sprite? Icon, Color TextColor, string CustomRewardBackgroundId);
}
