/*
 * Gives a running command one place to reach the platform, as UpdateAnalyticsValueCommand does for
 * its value request. Purchases need ICommandExecutionContext2, which adds the IapService. Several
 * services only take a request here, and the answer comes back later.
 */
namespace Vexo.Sdk;

/// <summary>The platform's services as a running command reaches them.</summary>
public interface ICommandExecutionContext
{
    IAnalyticService AnalyticService { get; }

    IBrokerService BrokerService { get; }

    IContentService ContentService { get; }

    ILoggingService LoggingService { get; }

    IDiscoveryService DiscoveryService { get; }

    IInboxService InboxService { get; }

    IWalletService WalletService { get; }

    ISupportService SupportService { get; }

    ISharedModelService SharedModelService { get; }

    ICommunicationService CommunicationService { get; }

    ILeaderboardService LeaderboardService { get; }

    ISegmentationService SegmentationService { get; }

    IModerationService ModerationService { get; }
}
