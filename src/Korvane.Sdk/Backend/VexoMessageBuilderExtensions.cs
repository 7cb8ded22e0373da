/*
 * Lets a message builder take a PlatformCommand, written as one byte.
 */
namespace Vexo.Sdk.Communication;

public static class VexoMessageBuilderExtensions
{
    public static VexoMessageBuilder Write(this VexoMessageBuilder builder, PlatformCommand kind) => builder.Write((byte)kind);
}
