namespace Ashmere.Model.Tests;

using Korvane.Sdk.Spatial;

public sealed class GuildDiscoveryTests
{
    /// <summary>A guild of 12 in the middle of Berlin, last active at 1000.</summary>
    [Theory]
    [InlineData(true, "GetDefaultBucket", "30|900|13.4|52.5|5000||")]
    [InlineData(false, "GetDefaultBucket", "12|900|13.4|52.5|5000||")]
    [InlineData(false, "GetDefaultBucket", "30|1001|13.4|52.5|5000||")]
    [InlineData(false, "GetDefaultBucketTail", "30|900|11.5|48.1|100000||")]
    [InlineData(true, "GetDefaultBucketTail", "30|900|11.5|48.1|20000000||")]
    [InlineData(true, "GetByName", "30|900|11.5|48.1|20000000|ZED'S|")]
    [InlineData(true, "GetByNameAndTag", "30|900|11.5|48.1|20000000|crew|z")]
    [InlineData(false, "GetByNameAndTag", "30|900|11.5|48.1|20000000|crew|y")]
    [InlineData(true, "GetByName", "s #1")]
    [InlineData(false, "GetByNameAndTag", "zeds|q")]
    [InlineData(true, "GetDefaultBucket", "2|29|false|13.4|52.5|5000")]
    [InlineData(false, "GetDefaultBucket", "2|29|true|13.4|52.5|5000")]
    [InlineData(false, "GetDefaultBucketTail", "13|29|13.4|52.5|5000")]
    [InlineData(true, "SingleGuildSuggestion", "2|29|false|13.4|52.5|5000|1000|false")]
    [InlineData(false, "GetDefaultBucket", "2|29|false|13.4|52.5|5000|1000|0|2|false")]
    [InlineData(false, "Unknown", "")]
    public void Searches_find_a_guild_by_place_size_and_name(bool isFound, string query, string parameters)
    {
        var guild = new GuildDiscovery
        {
            Name = "Zed's #1 Crew!",
            SearchSimplifiedName = GuildDiscovery.Simplify("Zed's #1 Crew!"),
            SearchSimplifiedTag = GuildDiscovery.Simplify("ZC"),
            MemberCount = 12,
            Location = new Point(13.41, 52.52),
            LastActivityTimestamp = 1000,
            Tier = 3,
        };

        Assert.Equal("zeds1crew", guild.SearchSimplifiedName);
        Assert.Equal(isFound, guild.Matches(query, parameters.Split('|')));

        guild.NameProfanityStatus = ProfanityStatus.Profane;
        Assert.Equal(isFound, guild.Matches(query, parameters.Split('|')));
        Assert.False(guild.Matches(query + "WithFiltering", parameters.Split('|')));
        guild.Excluded = true;
        Assert.False(guild.Matches(query, parameters.Split('|')));
    }
}
