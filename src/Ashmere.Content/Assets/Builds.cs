using Ashmere.States;
using Korvane.Sdk.Logging;

namespace Ashmere.Content.Assets;

/// <summary>Every build of the game. One for a backend of your own is one more entry with its address.</summary>
public static class Builds
{
    public static BuildConfigurationData Create() => new()
    {
        ActiveBranch = "desktop",
        BuildId = "1",
        VersionNumber = "1.0.0",
        BuildConfigurations =
        [
            new BuildConfiguration
            {
                Branch = "desktop",
                DisplayName = "Ashmere",
                OfflineMode = true,
                GameCode = "Ashmere",
                ServerVersion = "1.0.0",
                ServerEndpoint = "localhost",
                ServerPort = 8080,
                AssetBundleMode = AssetBundleBuildMode.Disabled,
                DisableFreeRoamTutorials = true,
                BundleIdGooglePlay = "game.ashmere",
                UrlScheme = "ashmere",
                DefaultLogLevel = LogLevel.Warn,
            },
        ],
    };
}
