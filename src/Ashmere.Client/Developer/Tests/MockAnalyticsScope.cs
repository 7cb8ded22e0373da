/*
 * Accepts the start and the end of a scope and does nothing with either.
 */
namespace Ashmere.Test;

using Korvane.Sdk.Analytics.Model;

public sealed class MockAnalyticsScope : IAnalyticsScope
{
    public void StartScope(ulong scopeId)
    {
    }

    public void EndScope()
    {
    }
}
