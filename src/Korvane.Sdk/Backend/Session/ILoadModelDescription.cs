/*
 * Describes a model to load; an unset Type reads as Unknown, not Primary.
 */
namespace Vexo.Sdk;

public interface ILoadModelDescription
{
    string Id { get; }

    ModelType Type { get; }

    ArraySegment<byte> Data { get; }
}

public enum ModelType : byte
{
    Unknown = 0,
    Primary = 1,
    Private = 2,
}
