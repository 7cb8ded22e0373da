namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Callback;
using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;

/// <summary>The platform's services on the client, with what only the client's own code uses of them.</summary>
public interface IClientCommandExecutionContext : ICommandExecutionContext2
{
    /// <summary>The running command's time in Unix milliseconds. The pipeline sets it before each command.</summary>
    new long Time { get; set; }

    /// <summary>The last sequence number given out before the running command.</summary>
    new long Sequence { get; set; }

    /// <summary>Whether the game runs without a backend.</summary>
    bool Offline { get; }

    IStorageService StorageService { get; }

    IClientAnalyticsManager ClientAnalyticsManager { get; }

    IAnalyticsValueManager? AnalyticsValueManager { get; }
}
