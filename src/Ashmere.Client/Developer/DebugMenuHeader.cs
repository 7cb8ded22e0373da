/*
 * Fills two labels with the build's name and with the versions of app, server and game data, both
 * whenever it is enabled and when DebugMenuHelper.UpdateHeaderInfo asks for it.
 */
namespace Ashmere.Client.Services;

using Ashmere.States;

/// <summary>Tells developers what they are playing, and with what.</summary>
public sealed class DebugMenuHeader : SceneComponent
{
    public UiText Title { get; set; } = null!;

    public UiText Info { get; set; } = null!;

    public void Refresh()
    {
        var device = World.Use<Device>();
        // A null or empty version, as before any server has answered, reads "Unknown".
        var server = GlobalState.ServerApplicationVersion is { Length: > 0 } version ? version : "Unknown";
        Title.Text = BuildConfiguration.Active.DisplayName;
        Info.Text = $"{device.AppVersion} ({BuildConfigurationManager.Instance.VersionNumber})\nModel: {server}\u00A0(server)\n"
            + $"{GedExtensions.WriteInfo(Ged.Instance, "BinaryMultipartGameDataMain")}\nDevice: {device.Model}";
    }

    protected override void OnEnable() => Refresh();
}
