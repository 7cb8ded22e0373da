using Ashmere.Model;
using Ashmere.Model.Content;

namespace Ashmere.Client.Services;

/// <summary>Texts of others as a player may see them.</summary>
public static class DiscoveryClientHelper
{
    /// <summary>The tag of a guild, or the beginning of its id until the tag has been found clean.</summary>
    public static string GetFilteredTag(GuildDiscovery guild, bool canEditDetails) =>
        canEditDetails || guild.TagProfanityStatus == ProfanityStatus.Clean || !GameFeatureManager.Instance.IsEnabled(GameFeature.ProfanityFiltering, tutorialOverrides: true)
            ? guild.Tag ?? ""
            : guild.GuildId.ToString()[..3];
}
