namespace Korvane.Sdk.Client.Tests.Backend;

using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;

public sealed class ClientPipelineOptionsTests
{
    [Theory]
    [InlineData("game", "1", "host", 1, null)]
    [InlineData("game", "1", "host", 65535, null)]
    [InlineData("game", "1", "host", 0, "Value must be between 1 and 65535 (Parameter 'serverPort')")]
    [InlineData("game", "1", "host", 65536, "Value must be between 1 and 65535 (Parameter 'serverPort')")]
    [InlineData("game", "", "", 0, "Value may not be null or empty string (Parameter 'gameVersion')")]
    public void Only_a_place_that_can_exist_is_accepted(string game, string version, string endpoint, uint port, string? expected)
    {
        _ = new World();
        var error = Record.Exception(() => new ClientPipelineOptions(game, version, endpoint, port, "", new JsonSerializer()));
        Assert.Equal(expected, error?.Message);
    }
}
