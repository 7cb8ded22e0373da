/*
 * Checks that a reference with id 8 refuses a model with id 7, stays empty after the refusal, and
 * can still take the right model afterwards.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Korvane.Sdk.ModelFramework;

public sealed class ModelRefTests
{
    [Fact]
    public void A_reference_takes_only_the_model_that_it_names()
    {
        var reference = new ModelRef<Model> { RefId = 8 };

        var error = Assert.Throws<InvalidOperationException>(() => reference.Attach(new Model { RefId = 7 }));

        Assert.Equal("Trying to attach IModel with ref id 7 to ModelRef with ref id 8", error.Message);
        Assert.Null(reference.Ref);
        var target = new Model { RefId = 8 };
        reference.Attach(target);
        Assert.Same(target, reference.Ref);
    }
}
