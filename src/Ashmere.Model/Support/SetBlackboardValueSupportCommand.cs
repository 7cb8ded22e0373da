namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Adds a counter. One that the player already has is never overwritten.</summary>
public sealed class SetBlackboardValueSupportCommand : PlayerSupportCommand
{
    public string CounterKey = null!;
    public int CounterValue;

    public override void Execute(ModelCommandContext context) =>
        Player.Ref.Blackboard.CounterValues.Add(CounterKey, CounterValue);
}
