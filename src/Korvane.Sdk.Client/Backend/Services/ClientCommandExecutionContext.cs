namespace Korvane.Sdk.ModelFramework;

using Korvane.Engine;
using Korvane.Sdk.Analytics.Callback;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Iap;
using Vexo.Sdk;

/// <summary>
/// The platform's services as commands find them on the client. Most do nothing, because the backend runs the same
/// commands with the real ones.
/// </summary>
public sealed class ClientCommandExecutionContext : IClientCommandExecutionContext
{
    public required IAnalyticService AnalyticService { get; set; }

    public required IStorageService StorageService { get; set; }

    public required IBrokerService BrokerService { get; set; }

    public required IContentService ContentService { get; set; }

    public required ILoggingService LoggingService { get; set; }

    public required IDiscoveryService DiscoveryService { get; set; }

    public required IIapService IapService { get; set; }

    public required IInboxService InboxService { get; set; }

    public required IWalletService WalletService { get; set; }

    /// <summary>Absent: support commands bring a context of their own.</summary>
    public ISupportService SupportService { get; set; } = null!;

    public required ISharedModelService SharedModelService { get; set; }

    public required ICommunicationService CommunicationService { get; set; }

    public required ILeaderboardService LeaderboardService { get; set; }

    /// <summary>Absent: nothing on the client asks for it.</summary>
    public ISegmentationService SegmentationService { get; set; } = null!;

    public required IModerationService ModerationService { get; set; }

    public required IClientAnalyticsManager ClientAnalyticsManager { get; set; }

    public IAnalyticsValueManager? AnalyticsValueManager { get; set; }

    public long Time { get; set; }

    public long Sequence { get; set; }

    public bool Offline { get; set; }

    /// <summary>The context of one game session.</summary>
    /// <param name="componentTarget">Gets the telemetry component, and must live as long as the context.</param>
    /// <param name="offline">Whether the game runs without a backend.</param>
    /// <param name="enableModelCaching">Whether the backend may leave out models that this device has.</param>
    public static ClientCommandExecutionContext CreateDefault(SceneObject componentTarget, bool offline, bool enableModelCaching)
    {
        var log = new ClientLoggingService(nameof(ClientCommandExecutionContext));
        var storage = new ClientStorageService(log, enableModelCaching);
        var telemetry = componentTarget.Add<ClientAnalyticsManager>();
        telemetry.Initialize(log);
        ClientContentService.Instance.LocalFolder = offline ? componentTarget.World!.Use<Folders>().Packaged : null;
        return new ClientCommandExecutionContext
        {
            Offline = offline,
            AnalyticService = new ClientAnalyticService(),
            ContentService = ClientContentService.Instance,
            LoggingService = log,
            IapService = new ClientIapService(),
            InboxService = new ClientInboxService(),
            WalletService = new ClientWalletService(),
            StorageService = storage,
            SharedModelService = new ClientSharedModelService(storage),
            BrokerService = new ClientBrokerService(storage),
            DiscoveryService = new ClientDiscoveryService(offline ? storage : null),
            CommunicationService = new ClientCommunicationService(),
            LeaderboardService = new ClientLeaderboardService(),
            ModerationService = new ClientModerationService(),
            AnalyticsValueManager = ClientAnalyticsValueManager.CreateDefault(),
            ClientAnalyticsManager = telemetry,
        };
    }
}
