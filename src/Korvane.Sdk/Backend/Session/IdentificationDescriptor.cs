/*
 * Identifies the player; IsNew stays false until someone sets it.
 */
namespace Vexo.Sdk;

public sealed class IdentificationDescriptor
{
    public bool IsNew { get; set; }

    public Guid PublicId { get; set; }
}
