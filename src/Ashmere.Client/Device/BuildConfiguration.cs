namespace Ashmere.States;

using Korvane.Sdk.Logging;

/// <summary>Where a build of one branch connects to, and what it allows. Its switches can change while the game runs.</summary>
public sealed class BuildConfiguration
{
    public string Branch = "";
    public int AndroidVersionCode;
    public string BundleIdIOS = "";
    public string BundleIdIOSInHouse = "";
    public string BundleIdGooglePlay = "";
    public string DisplayName = "";
    public bool DevelopmentBuild;
    public bool EnableRemoteDebug;
    public string ScriptingDefineSymbols = "";

    /// <summary>While set, the account can't be linked to a platform sign-in.</summary>
    public bool EnableTestRunnerInPlayMode;

    public List<string> ExcludedScenes = [];
    public List<string> ServerSideSdks = [];
    public string GameCode = "";

    /// <summary>The debug start screen can change it.</summary>
    public string ServerVersion = "";

    public string ServerEndpoint = "";
    public uint ServerPort;
    public string ServerLocalPath = "v2/edge";
    public string LogUdpEndpoint = "";
    public string HttpProxy = "";
    public MetaClientConfiguration MetaApiSettings = new();

    /// <summary>Offers the debug start screen and the debug menu.</summary>
    public bool IsDebugMenuEnabled;

    /// <summary>The game runs without a backend: the player lives on this device.</summary>
    public bool OfflineMode;

    public bool ErrorsToEngineAnalytics;
    public bool ErrorsToClientAnalytics;
    public bool GedWarningsAsErrors;
    public bool UseNewContentSystemEndpoints;
    public bool DisableTutorialIntro;
    public bool DisableContextualTutorial;

    /// <summary>The next level-up's rewards are collected without showing them. Cleared then.</summary>
    public bool MuteNextLevelupGifting;

    public bool DisableTutorialUntilLocation;
    public bool DisableFreeRoamTutorials;
    public bool EnableFakeStore;

    /// <summary>No build ships a secret: what nothing reads stays empty.</summary>
    public string AzureFileStorageToken = "";

    public AssetBundleBuildMode AssetBundleMode;
    public string UrlScheme = "";
    public LogLevel DefaultLogLevel;
    public bool ModelDesyncChecking;
    public bool ConnectWithProfiler;
    public string AdjustToken = "";
    public bool AdjustStartManually;
    public bool AdjustEventBuffering;
    public bool AdjustLaunchDeferredDeeplink;
    public bool AdjustSendInBackground;
    public AdjustLogLevel AdjustLogLevel;
    public AdjustEnvironment AdjustEnvironment;
    public long AdjustSecretId;
    public long AdjustSecret_1;
    public long AdjustSecret_2;
    public long AdjustSecret_3;
    public long AdjustSecret_4;
    public string AdjustUniversalLink = "";
    public bool LeanplumActive;
    public string LeanplumAppId = "";
    public string LeanplumAccessKey = "";
    public bool LeanplumDevelopmentMode;
    public bool VideoAdsTestMode;
    public string HSApiKey = "";
    public string HsAppIdAndroid = "";
    public string HsAppIdIOS = "";
    public string HsDomain = "";
    public string HSReceiverObject = "";
    public bool HSEnableDefaultFallbackLanguage;
    public bool HSEnableInAppNotification;
    public bool HSEnableInboxPolling;
    public bool HSEnableLogging;
    public int HSscreenOrientation;

    /// <summary>Where a page tells that the backend is down. Empty for none.</summary>
    public string EmergencyHost = "";

    /// <summary>The one of this build.</summary>
    public static BuildConfiguration Active => BuildConfigurationManager.Instance.ActiveConfiguration
        ?? throw new InvalidOperationException("The build came without a configuration.");

    /// <summary>The version's first two numbers, which client and backend must share.</summary>
    public string RuntimeServerVersion => string.Join('.', ServerVersion.Split('-')[0].Split('.').Take(2));

    public string DashboardUrl
    {
        get
        {
            var endpoint = ServerEndpoint.StartsWith("vexo.", StringComparison.InvariantCulture)
                ? ServerEndpoint.Replace("vexo.", "dashboard.")
                : ServerEndpoint.Replace(".vexo.", "-dashboard.");
            return $"http://{GameCode.ToLowerInvariant()}-{endpoint}";
        }
    }
}
