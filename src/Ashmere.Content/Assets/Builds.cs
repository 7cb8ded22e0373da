namespace Ashmere.Content.Assets;

using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Every build of the game. One for a backend of your own is one more entry with its address.</summary>
public static class Builds
{
    /// <summary>Has the debug menu, and services to try what a desk lacks.</summary>
    public const string Developer = "developer";

    public static BuildConfigurationData Create() => new()
    {
        ActiveBranch = "desktop",
        BuildId = "1",
        VersionNumber = "1.0.0",
        BuildConfigurations =
        [
            OnDesktop("desktop", "Ashmere", isForDevelopers: false),
            OnDesktop(Developer, "Ashmere for developers", isForDevelopers: true),
        ],
    };

    private static BuildConfiguration OnDesktop(string branch, string name, bool isForDevelopers) => new()
    {
        Branch = branch,
        DisplayName = name,
        DevelopmentBuild = isForDevelopers,
        IsDebugMenuEnabled = isForDevelopers,
        EnableFakeStore = isForDevelopers,
        VideoAdsTestMode = isForDevelopers,
        OfflineMode = true,
        GameCode = "Ashmere",
        ServerVersion = "1.0.0",
        ServerEndpoint = "localhost",
        ServerPort = 8080,
        AssetBundleMode = AssetBundleBuildMode.Disabled,
        BundleIdGooglePlay = "game.ashmere",
        UrlScheme = "ashmere",
        DefaultLogLevel = LogLevel.Warn,
    };
}
