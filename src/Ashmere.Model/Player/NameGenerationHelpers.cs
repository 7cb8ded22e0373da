/*
 * Derives default names from the start of an id, so the same id gives the same name again, while
 * different ids can share one.
 */
namespace Ashmere.Model;

/// <summary>Names for those who haven't chosen one.</summary>
public static class NameGenerationHelpers
{
    public static string GenerateDefaultPlayerName(Guid publicId) => $"Player {GetStart(publicId)}";

    public static string GenerateDefaultGroupName(Guid guildId) => $"Group {GetStart(guildId)}";

    public static string GenerateDefaultGroupTag(Guid guildId) => GetStart(guildId);

    public static string GenerateDefaultGroupDescription(Guid guildId) => "";

    /// <summary>
    /// The text of a Guid begins with hexadecimal digits, so this gives three of them, such as 3fa.
    /// </summary>
    private static string GetStart(Guid id) => id.ToString()[..3];
}
