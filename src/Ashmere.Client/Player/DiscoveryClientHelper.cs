namespace Ashmere.Client.Services;

/// <summary>
/// Texts of others as a player may see them: what moderation hasn't found clean is replaced by something neutral, except
/// for those who can change it. No markup in it has a meaning.
/// </summary>
public static class DiscoveryClientHelper
{
    public static string GetFilteredName(GuildDiscovery guild, bool canEditDetails) =>
        Shows(guild.NameProfanityStatus, canEditDetails) ? TextHelpers.Escape(guild.Name) : NameGenerationHelpers.GenerateDefaultGroupName(guild.GuildId);

    public static string GetFilteredTag(GuildDiscovery guild, bool canEditDetails) =>
        Shows(guild.TagProfanityStatus, canEditDetails) ? TextHelpers.Escape(guild.Tag) : NameGenerationHelpers.GenerateDefaultGroupTag(guild.GuildId);

    public static string GetFilteredDescription(GuildDiscovery guild, bool canEditDetails) =>
        Shows(guild.DescriptionProfanityStatus, canEditDetails) ? TextHelpers.Escape(guild.Description) : "";

    /// <summary>Whoever has no name of his own is "You" to himself, also when he was asked for one and cancelled.</summary>
    public static string GetFilteredName(PlayerInfoDiscovery player, bool isSelf)
    {
        if (isSelf && IsUnnamed(player))
            return Localization.Instance.GetText("Player.Name");
        return Shows(player.NameProfanityStatus, isSelf) ? TextHelpers.Escape(player.PlayerName) : NameGenerationHelpers.GenerateDefaultPlayerName(player.PlayerId);
    }

    /// <summary>He never chose a name.</summary>
    public static bool IsUnnamed(PlayerInfoDiscovery player) => player.PlayerName == NameGenerationHelpers.GenerateDefaultPlayerName(player.PlayerId);

    public static string GetFilteredName(GuildModel guild, Guid playerId, Guid guildId, List<Model.Content.GuildRank> guildRanks) =>
        Shows(guild.NameProfanityStatus, CanEdit(guild, playerId, guildRanks)) ? TextHelpers.Escape(guild.Name) : NameGenerationHelpers.GenerateDefaultGroupName(guildId);

    public static string GetFilteredTag(GuildModel guild, Guid playerId, Guid guildId, List<Model.Content.GuildRank> guildRanks) =>
        Shows(guild.TagProfanityStatus, CanEdit(guild, playerId, guildRanks)) ? TextHelpers.Escape(guild.Tag) : NameGenerationHelpers.GenerateDefaultGroupTag(guildId);

    public static string GetFilteredDescription(GuildModel guild, Guid playerId, Guid guildId, List<Model.Content.GuildRank> guildRanks) =>
        Shows(guild.DescriptionProfanityStatus, CanEdit(guild, playerId, guildRanks)) ? TextHelpers.Escape(guild.Description) : "";

    private static bool Shows(ProfanityStatus status, bool isOwn) =>
        isOwn || status == ProfanityStatus.Clean || !GameFeatureManager.Instance.IsEnabled(GameFeature.ProfanityFiltering, tutorialOverrides: true);

    private static bool CanEdit(GuildModel guild, Guid playerId, List<Model.Content.GuildRank> guildRanks) =>
        guild.IsEditActionAllowed(playerId, GuildRankAction.EditGuild, guildRanks);
}
