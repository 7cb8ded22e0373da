/*
 * Pins down the byte layout of a model envelope and how data without one is read.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Korvane.Sdk.ModelFramework;

public sealed class ModelEnvelopeTests
{
    [Fact]
    public void An_envelope_keeps_type_version_and_payload()
    {
        var data = ModelEnvelope.Save(typeof(TestItem), "1.2.3", [7, 8]);

        // The length at offset 1 leaves out the five bytes up to its own end. Four fixed bytes
        // follow it, then the envelope version at offset 9.
        Assert.Equal(data.Length - 5, BitConverter.ToInt32(data, 1));
        Assert.Equal([0x56, 0x65, 0x78, 0x6F, 0], data[5..10]);
        var envelope = ModelEnvelope.Load(data, null);
        Assert.Equal(
            (typeof(TestItem), "1.2.3", false), (envelope.ModelType, envelope.ModelVersion, envelope.IsLegacyData));
        Assert.Equal([7, 8], envelope.Payload);
        Assert.Equal(data, envelope.Save());

        // Changes the shared array, so this has to come after the comparison with the saved
        // envelope.
        data[9] = 1;
        var error = Assert.Throws<InvalidOperationException>(() => ModelEnvelope.Load(data, null));
        Assert.Equal("Unknown envelope version 1", error.Message);
    }

    [Fact]
    public void Data_without_an_envelope_is_of_the_oldest_version()
    {
        var data = TestGame.Serializer.SerializeWithType(new TestItem());

        var envelope = ModelEnvelope.Load(data, typeof(TestItem));

        // Old data is handed on as the same array, type name included, and the caller's type fills
        // in for the missing envelope.
        Assert.Same(data, envelope.Payload);
        Assert.Equal(
            (typeof(TestItem), "0.0.0", true), (envelope.ModelType, envelope.ModelVersion, envelope.IsLegacyData));
        Assert.Equal("ModelEnvelope (empty)", ModelEnvelope.Load(null, null).ToString());
    }
}
