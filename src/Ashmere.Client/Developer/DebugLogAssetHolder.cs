using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Client.Services;

/// <summary>The window in which developers read the log while they play.</summary>
public sealed class DebugLogAssetHolder : AssetHolder<DebugLogAssetHolder>
{
    private SceneObject? _console;

    public SceneObject? DebugLogTemplate { get; set; }

    public static void OpenDebugConsole()
    {
        DebugLogAssetHolder holder = Instance;
        if (holder.DebugLogTemplate == null)
            return;
        holder._console = holder._console.Alive() ?? World.Current.Copy(holder.DebugLogTemplate);
        holder._console.Active = true;
    }
}
