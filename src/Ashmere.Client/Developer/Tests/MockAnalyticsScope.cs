using Korvane.Sdk.Analytics.Model;

namespace Ashmere.Test;

public sealed class MockAnalyticsScope : IAnalyticsScope
{
    public void StartScope(ulong scopeId)
    {
    }

    public void EndScope()
    {
    }
}
