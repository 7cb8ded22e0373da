namespace Ashmere.Client.Services;

using Ashmere.Map;
using Korvane.Sdk.Core;
using Korvane.Sdk.DebugMenu;

/// <summary>The window in which developers read the log while they play.</summary>
public sealed class DebugLogAssetHolder : AssetHolder<DebugLogAssetHolder>
{
    private SceneObject? _console;

    public SceneObject? DebugLogTemplate { get; set; }

    [DebugMenuInput(500, "Show Debug Log Console")]
    public static void OpenDebugConsole()
    {
        var holder = Instance;
        if (holder.DebugLogTemplate == null)
            return;
        if (holder._console.Alive() == null)
            World.Current.Keep(holder._console = World.Current.Copy(holder.DebugLogTemplate));
        holder._console!.Get<LogConsole>()!.Popup.OpenWindow();
    }

    /// <summary>On the signs of all missions on the map.</summary>
    [DebugMenuInput(500, "Toggle Debug Mission Data")]
    public static void ToggleMissionData() => MapMissionMarkerHUD.ShowDebugData = !MapMissionMarkerHUD.ShowDebugData;
}
