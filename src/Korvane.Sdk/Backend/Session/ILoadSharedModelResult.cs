/*
 * Carries the bytes that ISharedModelManager2.LoadModel returns for a shared model.
 */
namespace Vexo.Sdk;

public interface ILoadSharedModelResult
{
    ArraySegment<byte> Data { get; }
}
