namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Client;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>The player's account, push notifications and telemetry.</summary>
public sealed partial class CommandPipeline
{
    /// <summary>Takes the answer to the account link that was asked for last.</summary>
    private Action<Guid, Guid>? _accountRequest;

    /// <summary>
    /// Links the player's account to a platform sign-in. When it is done, the callback takes the restore token and the
    /// public id of an account that the sign-in already had; both are empty without one. Only the last request is answered.
    /// </summary>
    public void AccountEnable(AccountType type, string accountId, Action<Guid, Guid> callback)
    {
        _accountRequest = callback;
        Dispatch(VexoMessageBuilder.Command().Write(PlatformCommand.AccountEnableV3)
            .Write((byte)type).Write(accountId).Write(_deviceToken ?? []).BuildCopy());
    }

    /// <summary>Changes to the account that the sign-in already had.</summary>
    public void AccountRestore(Guid restoreToken) =>
        Dispatch(VexoMessageBuilder.Command().Write(PlatformCommand.AccountRestore).Write(restoreToken).BuildCopy());

    /// <summary>Gives the sign-in to the present account.</summary>
    public void AccountOverwrite(Guid restoreToken) =>
        Dispatch(VexoMessageBuilder.Command().Write(PlatformCommand.AccountOverwrite).Write(restoreToken).BuildCopy());

    /// <summary>Tells the backend where it reaches this device with push notifications.</summary>
    public void RegisterPnsHandle(string handle)
    {
        _log.Trace(() => "RegisterPnsHandle");
        Send(PlatformCommand.NotificationRegister, message => message.Write(Guid.NewGuid()).Write(handle), null);
    }

    public void SendClientAnalytics(IClientAnalyticsEvent clientEvent) =>
        SendClientAnalytics([clientEvent.GetClientAnalyticsPayload()], null);

    /// <summary>Sends packed telemetry events in one message. The callback runs when the backend has them.</summary>
    public void SendClientAnalytics(IEnumerable<byte[]> clientPackages, Action<VexoMessageReader>? sendClientAnalyticsCallback)
    {
        var packages = clientPackages.ToList();
        if (OnSendAnalytics != null)
        {
            foreach (var package in packages)
                OnSendAnalytics(package.UnwrapClientAnalyticsPayload());
        }

        Send(PlatformCommand.ClientAnalytics, message => packages.ForEach(package => message.Write(package)), sendClientAnalyticsCallback);
    }

    /// <summary>Asks for the player's predicted lifetime value soon. False once the time for that is over.</summary>
    public bool TryRequestPltv() => _context.AnalyticsValueManager?.ScheduleQuery() ?? false;

    private void OnAccountEnabled(VexoMessageReader reader)
    {
        if (!reader.ReadBool())
            return;

        var restoreToken = reader.HasMoreData ? reader.ReadGuid() : Guid.Empty;
        var publicId = reader.HasMoreData ? reader.ReadGuid() : Guid.Empty;
        _accountRequest?.Invoke(restoreToken, publicId);
    }
}
