namespace Ashmere.Model;

using System.Globalization;

/// <summary>
/// The named queries of guild search. Each comes in two forms, which the number of its parameters tells apart: the ranked
/// search always sends the same seven, the older ones send what their query needs.
/// </summary>
public sealed partial class GuildDiscovery
{
    private const string Filtered = "WithFiltering";
    private const int RankedParameters = 7;

    public bool IsExcludedFromSearch => Excluded;

    public bool CanSendInvites => !Excluded;

    public bool IsProfane =>
        NameProfanityStatus == ProfanityStatus.Profane
        || TagProfanityStatus == ProfanityStatus.Profane
        || DescriptionProfanityStatus == ProfanityStatus.Profane;

    /// <summary>Names and tags as search compares them: lower case, letters and digits only.</summary>
    public static string Simplify(string? text) =>
        string.Concat((text ?? "").Where(char.IsLetterOrDigit)).ToLowerInvariant();

    public bool Matches(string queryName, string[] parameters) =>
        !Excluded
        && !(IsProfane && queryName.EndsWith(Filtered, StringComparison.Ordinal))
        && queryName.Replace(Filtered, "", StringComparison.Ordinal) switch
        {
            "GetByName" or "GetByNameAndTag" when parameters.Length < RankedParameters =>
                IsNamed(parameters[0], parameters.ElementAtOrDefault(1)),
            "GetByName" or "GetByNameAndTag" => MatchesRanked(parameters),
            "GetDefaultBucket" or "GetDefaultBucketTail" when parameters.Length == RankedParameters =>
                MemberCount < ParseInt(parameters[0]) && MatchesRanked(parameters),
            "GetDefaultBucketTail" => HasMembers(parameters) && IsWithin(parameters.AsSpan(2)),
            "GetDefaultBucket" or "SingleGuildSuggestion" =>
                HasMembers(parameters)
                && (IsOpen || parameters[2] != "true")
                && IsWithin(parameters.AsSpan(3))
                && (parameters.Length < 7 || LastActivityTimestamp >= ParseLong(parameters[6]))
                && (parameters.Length < 9 || (Tier >= ParseInt(parameters[7]) && Tier <= ParseInt(parameters[8]))),
            _ => false,
        };

    private static int ParseInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static long ParseLong(string text) => long.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>After the member cap come the earliest last activity, a place, a distance, a name and a tag.</summary>
    private bool MatchesRanked(string[] parameters) =>
        LastActivityTimestamp >= ParseLong(parameters[1])
        && IsWithin(parameters.AsSpan(2))
        && IsNamed(parameters[5], parameters[6]);

    private bool HasMembers(string[] parameters) => MemberCount >= ParseInt(parameters[0]) && MemberCount <= ParseInt(parameters[1]);

    /// <summary>Longitude, latitude and a distance in metres.</summary>
    private bool IsWithin(ReadOnlySpan<string> place) =>
        new GeoCoordinates(Location).DistanceTo(new GeoCoordinates(
            double.Parse(place[0], CultureInfo.InvariantCulture), double.Parse(place[1], CultureInfo.InvariantCulture))) <= ParseLong(place[2]);

    private bool IsNamed(string? name, string? tag) =>
        (SearchSimplifiedName ?? "").Contains(Simplify(name), StringComparison.Ordinal)
        && (SearchSimplifiedTag ?? "").Contains(Simplify(tag), StringComparison.Ordinal);
}
