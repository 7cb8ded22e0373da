namespace Ashmere.UX;

using Ashmere.States;

/// <summary>The address that brings others straight to a guild's door.</summary>
public static class GuildInvitation
{
    public const string Page = "guildinvite";

    /// <summary>Leads whoever has the game into it, and others to where they get it.</summary>
    private const string Site = "https://ashmere.example";

    public static string Create(Guid guild, Guid inviter, string? language)
    {
        var scheme = BuildConfiguration.Active.UrlScheme;
        return $"{Site}/{Page}/?g={guild}&p={inviter}&l={language}" + (scheme == "ashmere" ? "" : $"&s={scheme}");
    }

    /// <summary>The address in a message that somebody has copied as a whole.</summary>
    public static string? Find(string text) =>
        text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).FirstOrDefault(word => word.StartsWith($"{Site}/{Page}/?", StringComparison.Ordinal));

    /// <param name="question">What follows the page in its address.</param>
    /// <param name="guild">Where to.</param>
    /// <param name="inviter">Who asks.</param>
    public static bool TryRead(string question, out Guid guild, out Guid inviter)
    {
        var values = question.Split('?', '&');
        inviter = Guid.Empty;
        return Guid.TryParse(Get("g="), out guild) && Guid.TryParse(Get("p="), out inviter);

        string? Get(string name) => Array.Find(values, value => value.StartsWith(name, StringComparison.Ordinal))?[name.Length..];
    }
}
