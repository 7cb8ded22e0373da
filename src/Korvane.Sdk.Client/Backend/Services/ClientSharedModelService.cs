namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;
using Vexo.Sdk.Communication;

public sealed class ClientSharedModelService(IStorageService storageService) : SharedModelPushes(storageService), ISharedModelService
{
    public void Execute(Guid id, Guid senderId, byte[] payload) => Publish((byte)PlatformCommand.SharedCommand, id, senderId, payload);
}
