/*
 * Returns bytes as a struct, so Data itself is never null.
 */
namespace Vexo.Sdk;

public interface ILoadModelResult
{
    ArraySegment<byte> Data { get; }
}
