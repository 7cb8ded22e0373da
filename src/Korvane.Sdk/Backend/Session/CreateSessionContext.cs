/*
 * Bundles the player's id, the data version and the services for IGameEntryPoint.CreateSession.
 * The values are fixed at construction, and which of the optional ones are filled depends on the
 * constructor.
 */
namespace Vexo.Sdk;

/// <summary>What a game entry point of the first generation receives when a session is created.</summary>
public sealed class CreateSessionContext
{
    /// <summary>
    /// Leaves IsNew false and ServiceProvider null.
    /// </summary>
    public CreateSessionContext(Guid publicId, string currentVersion, ILoggingService loggingService)
    {
        PublicId = publicId;
        CurrentVersion = currentVersion;
        LoggingService = loggingService;
    }

    /// <summary>
    /// Leaves ServiceProvider null, so logging is the one service passed on.
    /// </summary>
    public CreateSessionContext(Guid publicId, string currentVersion, bool isNew, ILoggingService loggingService)
        : this(publicId, currentVersion, loggingService)
    {
        IsNew = isNew;
    }

    public CreateSessionContext(Guid publicId, string currentVersion, bool isNew, IServiceProvider serviceProvider)
    {
        PublicId = publicId;
        CurrentVersion = currentVersion;
        IsNew = isNew;
        ServiceProvider = serviceProvider;
        // Null when the provider has no logging service registered, hence the nullable property.
        LoggingService = serviceProvider.GetService<ILoggingService>();
    }

    public Guid PublicId { get; }

    /// <summary>The data version of the hosted model.</summary>
    public string CurrentVersion { get; }

    public bool IsNew { get; }

    public ILoggingService? LoggingService { get; }

    public IServiceProvider? ServiceProvider { get; }
}
