namespace Korvane.Sdk.Analytics.Model;

/// <summary>Groups the events of the commands that belong to one operation.</summary>
public interface IAnalyticsScope
{
    void StartScope(ulong scopeId);

    void EndScope();
}
