namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Client;

/// <summary>Hears every telemetry event that goes to the backend.</summary>
public delegate void SendAnalyticsDelegate(IClientAnalyticsEvent clientAnalytics);
