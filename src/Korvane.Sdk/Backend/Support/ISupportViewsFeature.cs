/*
 * Lists view names and builds one by name, possibly giving null.
 */
namespace Vexo.Sdk;

public interface ISupportViewsFeature : IFeature
{
    string[] SupportViews { get; }

    byte[]? BuildSupportView(string view);
}
