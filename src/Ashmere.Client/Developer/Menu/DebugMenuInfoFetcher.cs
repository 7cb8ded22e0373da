namespace Korvane.Sdk.DebugMenu;

/// <summary>Tells in the debug menu which game this is.</summary>
public sealed class DebugMenuInfoFetcher : SceneComponent
{
    public UiText? ApplicationNameText { get; set; }

    public UiText? VersionNumberText { get; set; }

    protected override void OnStart()
    {
        var device = World.Use<Device>();
        ApplicationNameText?.Text = device.AppName;
        VersionNumberText?.Text = $"VERSION: {device.AppVersion}";
    }
}
