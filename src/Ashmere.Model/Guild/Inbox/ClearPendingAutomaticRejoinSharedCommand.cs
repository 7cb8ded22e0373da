namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Kept for older games.</summary>
public sealed class ClearPendingAutomaticRejoinSharedCommand : SharedCommand
{
    public override void Execute(SharedCommandContext context)
    {
    }
}
