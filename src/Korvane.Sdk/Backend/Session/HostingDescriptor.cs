namespace Vexo.Sdk;

public sealed class HostingDescriptor
{
    /// <summary>The data version of the hosted model.</summary>
    public string? CurrentVersion { get; set; }
}
