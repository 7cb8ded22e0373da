namespace Ashmere.States;

using Korvane.Sdk.Core;

/// <summary>The designers' list of builds, one for each branch, and which of them this one is.</summary>
public class BuildConfigurationData : AssetHolder<BuildConfigurationData>
{
    public static readonly string DefaultBranchName = "master";

    public List<BuildConfiguration> BuildConfigurations = [];
    public string ActiveBranch = "";
    public string BuildId = "";
    public string VersionNumber = "";
}
