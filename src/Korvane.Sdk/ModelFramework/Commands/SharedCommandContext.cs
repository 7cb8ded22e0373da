namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>
/// What a running shared command sees. The command runs on every machine that holds the model, and again when it is
/// replayed, but its effects on the platform happen once: on the sender's machine, the first time.
/// </summary>
public class SharedCommandContext(
    Guid publicId, Guid sharedModelId, SharedModel sharedModel, long highestExecutedSequence, ISerializer serializer)
{
    private readonly ISerializer _serializer = serializer;
    private bool _updateHighestExecutedSequence;

    /// <summary>The player on whose machine the command runs.</summary>
    public Guid PublicId { get; } = publicId;

    public Guid SharedModelId { get; } = sharedModelId;

    /// <summary>The player who issued the command. Set before each command.</summary>
    public Guid SenderId { get; set; }

    public SharedModel SharedModel { get; } = sharedModel;

    /// <summary>The last command of this model whose effects were carried out here.</summary>
    public long HighestExecutedSequence { get; private set; } = highestExecutedSequence;

    /// <summary>The platform's services for the running command. Set before each command.</summary>
    public ICommandExecutionContext2 VexoContext { get; set; } = null!;

    public void SaveDiscoverable(IDiscoverable discoverable)
    {
        if (BeginEffect())
            VexoContext.DiscoveryService.SaveDiscoverable(SharedModelId, discoverable);
    }

    public void SaveDiscoverable(IDiscoverable discoverable, string id)
    {
        if (BeginEffect())
            VexoContext.DiscoveryService.SaveDiscoverable(id, discoverable);
    }

    /// <param name="command">The command for the player's own models.</param>
    /// <param name="sendEverybodyOnline">Whether every machine that holds the model sends it, not the sender's alone.</param>
    public void SendTrustedCommand(TrustedCommand command, bool sendEverybodyOnline)
    {
        if (BeginEffect(sendEverybodyOnline))
            VexoContext.InboxService.Send(
                (byte)InboxMessageType.TrustedCommand, _serializer.SerializeWithType(command));
    }

    public void PublishCommand(Guid brokerId, ISharedCommand command)
    {
        if (BeginEffect())
            VexoContext.SharedModelService.Execute(brokerId, PublicId, _serializer.SerializeWithType(command));
    }

    public void PublishMessage(Guid brokerId, ISharedMessage message)
    {
        if (BeginEffect())
            VexoContext.BrokerService.Publish(brokerId, PublicId, _serializer.SerializeWithType(message));
    }

    public void CreateAndSubscribeBroker(Guid brokerId, long requestId)
    {
        if (BeginEffect())
            VexoContext.BrokerService.CreateAndSubscribe(brokerId, requestId);
    }

    public void SubscribeBroker(Guid brokerId)
    {
        if (BeginEffect())
            VexoContext.BrokerService.Subscribe(brokerId);
    }

    public void UnsubscribeBroker(Guid brokerId)
    {
        if (BeginEffect())
            VexoContext.BrokerService.Unsubscribe(brokerId);
    }

    /// <summary>Takes the player out of the broker, whoever sent the command. It happens on that player's machine.</summary>
    public void UnsubscribeBroker(Guid brokerId, Guid playerId)
    {
        if (PublicId == playerId && BeginEffect(allowEverybody: true))
            VexoContext.BrokerService.Unsubscribe(brokerId);
    }

    public bool CanExecute(bool allowEverybody) =>
        (SenderId == PublicId || allowEverybody) && HighestExecutedSequence < VexoContext.Sequence;

    /// <summary>Called after each shared command: remembers that the command's effects happened.</summary>
    public void PostExecute()
    {
        if (!_updateHighestExecutedSequence)
            return;
        _updateHighestExecutedSequence = false;
        HighestExecutedSequence = VexoContext.Sequence;
    }

    private bool BeginEffect(bool allowEverybody = false)
    {
        if (!CanExecute(allowEverybody))
            return false;
        _updateHighestExecutedSequence = true;
        return true;
    }
}
