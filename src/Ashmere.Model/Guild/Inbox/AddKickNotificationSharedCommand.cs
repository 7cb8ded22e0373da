namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Kept for older games.</summary>
public sealed class AddKickNotificationSharedCommand : SharedCommand
{
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
    }
}
