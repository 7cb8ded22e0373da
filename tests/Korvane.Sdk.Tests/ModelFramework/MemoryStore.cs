/*
 * Keeps saved models in memory by id; saving an id twice throws, because Add does not replace.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Vexo.Sdk;

public sealed class MemoryStore(TestPlatform platform) : ISaveContext
{
    public Dictionary<string, byte[]> Stored { get; } = [];

    public ILoggingService LoggingService => platform.Context.LoggingService;

    public void SaveModel(byte[] data) => SaveModel("", data);

    public void SaveModel(string id, byte[] data) => Stored.Add(id, data);
}
