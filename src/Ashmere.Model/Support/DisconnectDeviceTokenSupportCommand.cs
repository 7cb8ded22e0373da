namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Changes no model: the game forgets its player on this device and starts anew.</summary>
public sealed class DisconnectDeviceTokenSupportCommand : SupportCommand
{
    public override void Execute(ModelCommandContext context)
    {
    }
}
