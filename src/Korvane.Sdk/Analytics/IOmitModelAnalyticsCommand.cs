namespace Korvane.Sdk.Analytics.Model;

/// <summary>Marks a command that reports only its own fields and no models.</summary>
public interface IOmitModelAnalyticsCommand;
