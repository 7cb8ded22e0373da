namespace Korvane.Sdk.ModelFramework;

/// <summary>Sees every request before it is built, and every shared model that arrives, and may change them.</summary>
public interface ICommandPipelineFilter
{
    /// <summary>Answers the device token to use.</summary>
    byte[]? CreateSession(byte[]? deviceToken);

    void Setup(IPipelineOptions options);

    void FilterCommand(CommandBuilder builder);

    void FilterContentLoad(ContentLoadBuilder builder);

    void FilterModelLoad(ModelLoadBuilder builder);

    void FilterDiscovery(DiscoveryBuilder builder);

    void FilterGetDiscoverable(GetDiscoverableBuilder builder);

    void FilterIncomingSharedModel(ModelWrapper model);
}
