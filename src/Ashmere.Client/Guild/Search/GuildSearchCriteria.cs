/*
 * Carries the name and tag to search for as an immutable value. GuildSearchHistory compares it to
 * find an earlier search, so two inputs that are equal here share one search and its results.
 */
namespace Ashmere.GuildSearch;

/// <summary>What the player typed. Case and blanks around it don't matter.</summary>
public readonly struct GuildSearchCriteria : IEquatable<GuildSearchCriteria>
{
    /// <summary>
    /// Every factory comes through here, so the texts are trimmed before they are compared or sent.
    /// Null isn't accepted, as Trim is called on both.
    /// </summary>
    private GuildSearchCriteria(string name, string tag) => (Name, Tag) = (name.Trim(), tag.Trim());

    public static GuildSearchCriteria None { get; } = new("", "");

    public string Name { get; }

    public string Tag { get; }

    public static bool operator ==(GuildSearchCriteria a, GuildSearchCriteria b) => a.Equals(b);

    public static bool operator !=(GuildSearchCriteria a, GuildSearchCriteria b) => !a.Equals(b);

    public static GuildSearchCriteria UsingName(string name) => new(name, "");

    public static GuildSearchCriteria UsingNameAndTag(string name, string tag) => new(name, tag);

    /// <summary>
    /// A name typed as " Foxes " equals "FOXES", given equal tags.
    /// </summary>
    public bool Equals(GuildSearchCriteria other) =>
        string.Equals(Name, other.Name, StringComparison.InvariantCultureIgnoreCase) && string.Equals(Tag, other.Tag, StringComparison.InvariantCultureIgnoreCase);

    public override bool Equals(object? obj) => obj is GuildSearchCriteria other && Equals(other);

    public override int GetHashCode() => HashCode.Combine(Name.ToUpperInvariant(), Tag.ToUpperInvariant());
}
