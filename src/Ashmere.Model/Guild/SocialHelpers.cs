namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>Which of the features that players share are open to a player.</summary>
public static class SocialHelpers
{
    public static bool AreGuildsEnabled(PlayerModel player, Ged ged) =>
        FeatureUnlock.IsEnabled(player, ged, GameFeature.GuildsEnabled);

    public static bool IsGuildJoinEnabled(PlayerModel player, Ged ged) =>
        AreGuildsEnabled(player, ged) && FeatureUnlock.IsEnabled(player, ged, GameFeature.GuildJoinEnabled);

    public static bool AreQuestBoardsEnabled(PlayerModel player, Ged ged) =>
        AreGuildsEnabled(player, ged) && FeatureUnlock.IsEnabled(player, ged, GameFeature.QuestBoardsEnabled);

    /// <summary>Safehouses and baits; nobody needs a guild for them.</summary>
    public static bool AreSharedRegionsEnabled(PlayerModel player, Ged ged) =>
        FeatureUnlock.IsEnabled(player, ged, GameFeature.SharedRegionsEnabled);

    public static bool IsGuildUnbanningEnabled(PlayerModel player, Ged ged) =>
        AreGuildsEnabled(player, ged) && FeatureUnlock.IsEnabled(player, ged, GameFeature.AllowGuildUnbanning);

    public static bool MustClampGuildBoardPendingRewardTier(PlayerModel player, Ged ged) =>
        FeatureUnlock.IsEnabled(player, ged, GameFeature.PendingGuildBoardRewardsWithClampedTier);
}
