namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Kept for older games.</summary>
public sealed class ClearPendingAutomaticRejoinCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
}
