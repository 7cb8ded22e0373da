/*
 * Loads the list of builds from the game's resources and picks the one whose branch is marked
 * active. BuildConfiguration.Active asks here through the single Instance, and the first request
 * for ActiveConfiguration loads the list if nothing has done so yet. Choose changes the active
 * branch in the loaded data, so later requests get the other build.
 */
namespace Ashmere.States;

using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>Finds this build's configuration among the designers' ones.</summary>
public sealed class BuildConfigurationManager
{
    private static readonly ILog s_log = LogManager.GetLogger<BuildConfigurationManager>();
    private static BuildConfigurationManager? s_instance;

    private BuildConfigurationData? _buildConfigurationData;

    private BuildConfigurationManager()
    {
    }

    public static BuildConfigurationManager Instance => s_instance ??= new BuildConfigurationManager();

    /// <summary>
    /// Reading this doesn't load anything: it is null until Load, Choose or ActiveConfiguration has
    /// run. The same goes for VersionNumber.
    /// </summary>
    public string? BuildId => _buildConfigurationData?.BuildId;

    public string? VersionNumber => _buildConfigurationData?.VersionNumber;

    /// <summary>Null in a build that came without any, which can't run.</summary>
    public BuildConfiguration? ActiveConfiguration
    {
        get
        {
            if (_buildConfigurationData == null)
                Load();

            // Asked a second time because Load leaves the field null when the resource is missing.
            // The next request then tries to load again.
            if (_buildConfigurationData == null)
            {
                s_log.Error(() => "No build configuration");
                return null;
            }

            if (_buildConfigurationData.BuildConfigurations.Count == 0)
            {
                s_log.Error(() => "No build configurations");
                return null;
            }

            // ActiveBranch must name a listed build, or First throws. If two builds share the
            // branch, the earlier one counts.
            return _buildConfigurationData.BuildConfigurations.First(build => build.Branch == _buildConfigurationData.ActiveBranch);
        }
    }

    /// <summary>Goes on as another build, if there is one of that branch. Before the game begins.</summary>
    public bool Choose(string branch)
    {
        Load();
        // Comparing with true also covers a missing list, where the result is null: both cases
        // leave the active branch as it was.
        if (_buildConfigurationData?.BuildConfigurations.Exists(build => build.Branch == branch) != true)
            return false;

        _buildConfigurationData.ActiveBranch = branch;
        return true;
    }

    public void Load()
    {
        _buildConfigurationData = (BuildConfigurationData?)AssetHolder.Resources(nameof(BuildConfigurationData));
        if (_buildConfigurationData is { BuildConfigurations: { } builds })
            s_log.Info(() => $"{builds.Count} build configurations loaded: {string.Join(", ", builds.Select(build => build.Branch))}");
        else
            s_log.Info(() => "No build configuration loaded???");
    }
}
