/*
 * Gives a running command its surroundings and turns its requests into calls on the platform
 * services behind VexoContext. Models, commands and inbox or broker messages are serialized with
 * their type first, while ids, times and moderated text are passed on as they are. The request
 * methods return nothing, so a command cannot read an outcome from them. VexoContext starts as
 * null and must be set before any request is made. The context is reused from command to command,
 * and the ids of consumed purchases stay in it.
 */
namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Iap;

/// <summary>
/// All that a running command sees of the world: its time, the content, the model manager,
/// and the requests that it can make of the platform.
/// </summary>
public class ModelCommandContext(
    Guid publicId,
    IContentManager contentManager,
    IAnalyticsManager analyticsManager,
    IModelManager modelClientService,
    ISerializer serializer)
{
    /// <summary>
    /// Both limits are inclusive and count UTF-16 units, so 100 plain letters pass as a name, but
    /// 51 emoji of two units each do not.
    /// </summary>
    private const int MaxNameLength = 100;
    private const int MaxTextLength = 1000;

    private readonly ISerializer _serializer = serializer;
    /// <summary>
    /// Held in memory only, so a new context starts with no purchase consumed.
    /// </summary>
    private readonly HashSet<Guid> _consumedPurchases = [];

    /// <summary>The platform's services for the running command. Set before each command.</summary>
    public ICommandExecutionContext2 VexoContext { get; set; } = null!;

    /// <summary>The running command's time in Unix milliseconds, the only clock a command may read.</summary>
    public long Time { get; set; }

    public Guid PublicId { get; } = publicId;

    public IContentManager ContentManager { get; } = contentManager;

    public IAnalyticsManager AnalyticsManager { get; } = analyticsManager;

    public IModelManager ModelService { get; } = modelClientService;

    /// <summary>Asks for the command to be executed on a shared model.</summary>
    public void PublishCommand(Guid brokerId, ISharedCommand command) =>
        VexoContext.SharedModelService.Execute(brokerId, PublicId, _serializer.SerializeWithType(command));

    public void PublishMessage(Guid brokerId, ISharedMessage message) =>
        VexoContext.BrokerService.Publish(brokerId, PublicId, _serializer.SerializeWithType(message));

    public void CreateSharedModel(SharedModel sharedModel) =>
        VexoContext.SharedModelService.CreateSharedModel(_serializer.SerializeWithType(sharedModel));

    public void UnloadSharedModel(Guid sharedModelId) =>
        VexoContext.SharedModelService.UnloadSharedModel(sharedModelId);

    public void LoadSharedModel(Guid sharedModelId) => VexoContext.SharedModelService.LoadSharedModel(sharedModelId);

    public void SaveDiscoverable(IDiscoverable discoverable) =>
        VexoContext.DiscoveryService.SaveDiscoverable(PublicId, discoverable);

    /// <summary>
    /// Saves under the given id, where the other overload uses the player's PublicId.
    /// </summary>
    public void SaveDiscoverable(IDiscoverable discoverable, string id) =>
        VexoContext.DiscoveryService.SaveDiscoverable(id, discoverable);

    public void RequestMessages(Guid brokerId, long from, long to) =>
        VexoContext.BrokerService.Sync(brokerId, from, to);

    public void LoadOrCreateWallet()
    {
        var walletId = VexoContext.WalletService.WalletId;
        // An empty id means that the player has no wallet yet, so a fresh WalletModel is sent for
        // creation. An existing wallet is loaded like any other shared model.
        if (walletId == Guid.Empty)
            VexoContext.WalletService.Create(_serializer.SerializeWithType(new WalletModel()));
        else
            LoadSharedModel(walletId);
    }

    /// <summary>
    /// Needs no model id, unlike PublishCommand, because the wallet service is called without one.
    /// </summary>
    public void SendWalletCommand(ISharedCommand command) =>
        VexoContext.WalletService.Send(_serializer.SerializeWithType(command));

    /// <summary>Refuses a purchase that was already consumed in this context.</summary>
    public void ValidatePurchase(Guid transactionId, Guid productId)
    {
        // Add both checks and records the id, returning false for a repeat. The id stays recorded
        // even if the command fails later, so a second try with this context throws.
        if (!_consumedPurchases.Add(transactionId))
            throw new InvalidOperationException($"Purchase already consumed, transaction id {transactionId}");
    }

    /// <summary>
    /// Takes the same path as a scheduled push, with 0 as the time.
    /// </summary>
    public void NotificationSendPush(string message, string androidTitle, int iosBadgeNumber, List<Guid> publicIds) =>
        NotificationSendPushScheduled(message, androidTitle, iosBadgeNumber, publicIds, 0);

    /// <summary>
    /// The time is in seconds while Time is in milliseconds, so an hour from now is Time / 1000 +
    /// 3600.
    /// </summary>
    public void NotificationSendPushScheduled(
        string message, string androidTitle, int iosBadgeNumber, List<Guid> publicIds, long scheduledTimeEpochSeconds) =>
        VexoContext.CommunicationService.SendPush(
            message, androidTitle, iosBadgeNumber, publicIds, scheduledTimeEpochSeconds);

    /// <summary>
    /// The byte must match the payload: this method accepts only a TrustedCommand and tags it as
    /// one.
    /// </summary>
    public void SendTrustedCommand(TrustedCommand command) =>
        VexoContext.InboxService.Send((byte)InboxMessageType.TrustedCommand, _serializer.SerializeWithType(command));

    public void CheckName(long requestId, string name) => CheckName(requestId, name, null);

    public void CheckName(long requestId, string name, string? language) =>
        CheckValue(ModerationValueType.Name, requestId, name, language, MaxNameLength);

    public void CheckText(long requestId, string text) => CheckText(requestId, text, null);

    public void CheckText(long requestId, string text, string? language) =>
        CheckValue(ModerationValueType.Text, requestId, text, language, MaxTextLength);

    /// <summary>
    /// Both checks log and throw before the moderation service is called, so it gets neither null
    /// nor overlong text from here. The null check comes first because the length check reads the
    /// value. A null language is passed on unchanged.
    /// </summary>
    private void CheckValue(ModerationValueType type, long requestId, string? value, string? language, int maxLength)
    {
        // Names the argument of the public method in the exceptions, since callers never see one
        // called value.
        var parameter = type == ModerationValueType.Name ? "name" : "text";
        if (value == null)
        {
            VexoContext.LoggingService.Error(() => $"CheckValue failed. {type} is null.");
            throw new ArgumentNullException(parameter);
        }

        if (value.Length > maxLength)
        {
            VexoContext.LoggingService.Error(
                () => $"CheckValue failed. {type} length exceeds {maxLength} characters.");
            throw new ArgumentException($"{type} is longer than {maxLength} characters", parameter);
        }

        VexoContext.ModerationService.CheckValue(type, value, language, requestId);
    }
}
