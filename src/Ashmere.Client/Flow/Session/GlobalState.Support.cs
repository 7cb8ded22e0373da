namespace Ashmere.States;

using Ashmere.Model.SupportCommands;
using Korvane.Sdk.DebugMenu;

/// <summary>The way to customer support, and what that can only do with a new start.</summary>
public sealed partial class GlobalState
{
    [DebugMenuInput(800, "Helpshift/FAQ")]
    public void DebugShowFAQs() => HelpshiftManager.Instance.ShowFAQs(Player);

    private static void OnSupportCommandExecuted(IModelCommand command)
    {
        if (command is DisconnectDeviceTokenSupportCommand)
        {
            s_log.Error(() => "Device token reset requested with a support command. Erasing player keychain entry and restarting game..");
            DebugReset.ClearPlayerDataAndRestart();
        }
        else if (command is DeleteInboxSupportCommand or GuildIdRestorationResponseCommand)
        {
            s_log.Warn(() => "Reload is needed to ensure support command functionality.");
            ErrorState.ClientStatus = ClientStatus.SoftLockDetected;
            StateManager.Instance.ApplyStateTransition("error");
        }
    }
}
