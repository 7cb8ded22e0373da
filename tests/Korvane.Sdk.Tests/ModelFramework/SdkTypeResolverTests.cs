/*
 * Looks types up by full name, optionally limited to a base type and to concrete classes; whatever
 * does not fit gives null, not an exception.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Korvane.Sdk.ModelFramework;

public sealed class SdkTypeResolverTests
{
    [Fact]
    public void Types_are_found_by_name_and_kind()
    {
        var name = typeof(AbstractTrusted).FullName!;

        Assert.Equal(typeof(AbstractTrusted), SdkTypeResolver.Resolve(name));
        Assert.Equal(typeof(AbstractTrusted), SdkTypeResolver.Resolve<TrustedCommand>(name, ignoreAbstracts: false));
        Assert.Null(SdkTypeResolver.Resolve<TrustedCommand>(name, ignoreAbstracts: true));
        Assert.Null(SdkTypeResolver.Resolve<Model>(name, ignoreAbstracts: false));
        Assert.Null(SdkTypeResolver.Resolve("No.Such.Type"));
        // The abstract base itself is left out, and only its concrete descendant is returned.
        Assert.Equal([typeof(Trusted)], SdkTypeResolver.ResolveInherited<AbstractTrusted>());
    }

    public abstract class AbstractTrusted : TrustedCommand;

    public sealed class Trusted : AbstractTrusted;
}
