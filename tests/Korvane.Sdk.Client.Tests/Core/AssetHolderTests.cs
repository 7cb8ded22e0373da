/*
 * Checks that a holder's Instance is looked up by type name, kept afterwards, and null where the
 * resources have nothing.
 */
namespace Korvane.Sdk.Client.Tests.Core;

using Korvane.Sdk.Core;

public sealed class AssetHolderTests
{
    private sealed class Colours : AssetHolder<Colours>;

    private sealed class Icons : AssetHolder<Icons>;

    [Fact]
    public void Instance_is_made_from_the_resources_by_type_name_until_another_one_is_loaded()
    {
        AssetHolder.Resources = name => name == nameof(Colours) ? new Colours() : null;
        var first = Colours.Instance;

        Assert.NotNull(first);
        Assert.Same(first, Colours.Instance);
        Assert.Null(Icons.Instance);

        // Constructing a holder is enough to replace the current instance.
        var loaded = new Colours();
        Assert.Same(loaded, Colours.Instance);
    }
}
