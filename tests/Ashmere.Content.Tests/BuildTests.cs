/*
 * Requires each build to hold an empty string or a long zero in those public fields of
 * BuildConfiguration whose names suggest a secret.
 */
namespace Ashmere.Content.Tests;

using Ashmere.Content.Assets;
using Ashmere.States;

public sealed class BuildTests
{
    [Fact]
    public void No_build_ships_a_secret()
    {
        foreach (var field in typeof(BuildConfiguration).GetFields().Where(field => field.Name.Contains("Secret") || field.Name.Contains("Token") || field.Name.EndsWith("Key")))
            Assert.All(Builds.Create().BuildConfigurations, build => Assert.Contains(field.GetValue(build), new object[] { "", 0L }));
    }
}
