/*
 * Joins the models, content and analytics of one player's session and forwards most calls to the
 * managers it creates. The constructor builds these managers and then sets the public id, which
 * gives ModelManager the context its commands run in. Primary is null until a primary model is
 * loaded, so support views, the search index and shared model managers can only be asked for after
 * that. Support commands aren't run here: they go to the inbox, from which ModelManager runs them
 * after a command that fetches them.
 */
namespace Korvane.Sdk.ModelFramework;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

/// <summary>One player's game session: what the client's pipeline and the backend hold of the game.</summary>
public sealed class GameManager
    : IGameSession3, ISupportViewsFeature, ISupportCommandFeature, ISupportSearchIndexFeature
{
    private readonly ISerializer _serializer;
    private readonly SupportViewDefinition[] _supportViewDefinitions;
    private readonly SupportSearchIndexDefinition _searchIndexDefinition;
    private Guid _publicId;

    public GameManager(
        ISerializer serializer,
        ContentDefinition[] contentDefinitions,
        SupportViewDefinition[] supportViewDefinitions,
        SupportSearchIndexDefinition searchIndexDefinition,
        Func<IPrimaryModel> createPrimaryModel,
        ICreateSessionContext createSessionContext,
        IModelMigrationService? modelMigrationService)
    {
        // The migration service is not checked, because ModelManager accepts null for it and then
        // loads data without migrating.
        ArgumentNullException.ThrowIfNull(serializer);
        ArgumentNullException.ThrowIfNull(contentDefinitions);
        ArgumentNullException.ThrowIfNull(supportViewDefinitions);
        ArgumentNullException.ThrowIfNull(searchIndexDefinition);
        ArgumentNullException.ThrowIfNull(createPrimaryModel);
        ArgumentNullException.ThrowIfNull(createSessionContext);
        _serializer = serializer;
        _supportViewDefinitions = supportViewDefinitions;
        _searchIndexDefinition = searchIndexDefinition;
        AnalyticsManager = new ModelAnalyticsManager();
        ContentManager = new ContentManager(contentDefinitions, contentPool: null);
        // Has to follow the two managers above, which it receives; content and analytics are thus
        // the same instances that this session exposes.
        ModelManager = new ModelManager(
            serializer, createPrimaryModel, ContentManager, AnalyticsManager, modelMigrationService);
        // Needs ModelManager to exist. Without this call its command context would stay null and
        // the first command would fail.
        SetPublicId(createSessionContext.Identification.PublicId);
    }

    public ModelManager ModelManager { get; }

    public ContentManager ContentManager { get; }

    public ModelAnalyticsManager AnalyticsManager { get; }

    public IPrimaryModel Primary => ModelManager.Primary;

    public string[] SupportViews => [.. _supportViewDefinitions.Select(definition => definition.Name)];

    /// <summary>
    /// The id is kept twice: here for shared model managers created later, and in ModelManager,
    /// which builds a new command context from it. Shared managers that exist already keep the id
    /// they were given.
    /// </summary>
    public void SetPublicId(Guid publicId)
    {
        _publicId = publicId;
        ModelManager.SetPublicId(publicId);
    }

    /// <summary>
    /// The result holds the bytes to store when the model was created or migrated, otherwise the
    /// description's own data. Private models come after the primary one, because loading that
    /// registers the references they are attached to.
    /// </summary>
    public ILoadModelResult LoadModel(ILoadModelDescription description) =>
        description.Type switch
        {
            ModelType.Primary => ModelManager.LoadPrimaryModel(description),
            ModelType.Private => ModelManager.LoadPrivateModel(description),
            _ => throw new NotSupportedException($"Unable to load {description.Type} type of model"),
        };

    /// <summary>
    /// A null id means the primary model. A null result means that nothing needs to be stored.
    /// </summary>
    public byte[]? LoadModel(string? id, byte[]? data) => ModelManager.LoadModel(id, data);

    public byte[]? LoadPrimaryModel<T>(byte[]? data)
        where T : IPrimaryModel => ModelManager.LoadPrimaryModel<T>(data);

    /// <summary>Sessions of this generation take commands as objects.</summary>
    public void ExecuteCommand(ICommandExecutionContext context, long time, byte[] data) =>
        throw new NotSupportedException();

    /// <inheritdoc cref="ModelManager.ExecuteCommand(ICommandExecutionContext2, IModelCommand)"/>
    public byte[] ExecuteCommand(ICommandExecutionContext2 context, IModelCommand command) =>
        ModelManager.ExecuteCommand(context, command);

    /// <inheritdoc cref="ModelManager.ExecuteCommand(ICommandExecutionContext2, IModelCommand)"/>
    public Task<byte[]> ExecuteCommandAsync(ICommandExecutionContext2 context, IModelCommand command) =>
        ModelManager.ExecuteCommandAsync(context, command);

    /// <summary>
    /// Does nothing when no model may have changed and the context reports no more to save.
    /// </summary>
    public void Save(ISaveContext context) => ModelManager.SaveModels(context);

    public void ConsumeContent(ICommandExecutionContext context, Guid transactionId, string definitionType, string path) =>
        ContentManager.ConsumeContent(context.ContentService.GetContent(transactionId), definitionType, path);

    /// <summary>The manager records applied shared commands in the primary model, which has to be loaded.</summary>
    public ISharedModelManager CreateSharedModelManager() =>
        new SharedModelManager(_serializer, _publicId, Primary.HighestExecutedSharedCommand);

    /// <summary>
    /// Null when the session does not implement the requested type.
    /// </summary>
    public T? GetFeature<T>()
        where T : class => this as T;

    /// <summary>
    /// Throws when no definition bears the name, so callers should pick from SupportViews.
    /// </summary>
    public byte[]? BuildSupportView(string view) =>
        _supportViewDefinitions.First(definition => definition.Name == view).GetView(ContentManager, Primary);

    /// <summary>
    /// Null when the game defines no search parameters. Otherwise a parameter with the same value
    /// as in the previous index is removed and a new or changed one is set, while previous keys
    /// that the game no longer yields stay. With a previous index of name=Ann, level=3 and current
    /// parameters name=Ann, level=4, the result is level=4.
    /// </summary>
    public byte[]? BuildSupportSearchIndex(byte[]? previousIndex)
    {
        if (_searchIndexDefinition.GetParameters is not { } getParameters)
            return null;

        // Null or at most two bytes counts as no previous index; every parameter is then written.
        var index = previousIndex is { Length: > 2 }
            ? _serializer.Deserialize<OrderedDictionary<string, string>>(previousIndex)!
            : [];
        foreach (var (key, value) in getParameters(Primary))
            if (index.TryGetValue(key, out var previous) && previous == value)
                index.Remove(key);
            else
                index[key] = value;
        return _serializer.Serialize(index);
    }

    /// <summary>Sends a support action's command to the player's inbox. The support service hears how it went.</summary>
    public void ExecuteSupportCommand(ISupportContext context)
    {
        var support = context.SupportService;
        // Outside the try block, so an error here reaches the caller and is not reported as a
        // failed action.
        support.Received(context.ActionId);
        try
        {
            // Other command types send nothing and are still reported as consumed.
            if (context.CommandType == SupportCommandType.GameDefined)
                SendSupportCommand(context);
            support.Consumed(context.ActionId);
        }
        catch (Exception e)
        {
            // The exception ends here; the caller learns of it only through the support service.
            // An error thrown by Consumed also leads here.
            support.Failed(context.ActionId, e);
        }
    }

    private void SendSupportCommand(ISupportContext context)
    {
        var type = SdkTypeResolver.Resolve<TrustedCommand>(context.Name, ignoreAbstracts: true)
            ?? throw new SdkException($"Could not resolve support command type {context.Name}");
        var command = (SupportCommand)context.GetCommand(type);
        command.SetModelRefs(ModelManager);
        command.Id = context.ActionId;
        // The message type decides how ModelManager reads the payload later. For this one it takes
        // the bytes as a complete command, so they have to carry their type.
        context.InboxService.Send((byte)InboxMessageType.TrustedCommand, _serializer.SerializeWithType(command));
    }
}
