/*
 * Hands a support command to the session together with the services to report on it. Name tells
 * which type to pass to GetCommand, and ActionId identifies the action to ISupportService.
 */
namespace Vexo.Sdk;

public interface ISupportContext
{
    ILoggingService LoggingService { get; }

    ISupportService SupportService { get; }

    IInboxService InboxService { get; }

    SupportExecuteState State { get; }

    SupportCommandType CommandType { get; }

    Guid ActionId { get; }

    /// <summary>The full name of the command's type.</summary>
    string Name { get; }

    ISupportCommand GetCommand(Type type);
}

public enum SupportExecuteState
{
    SessionLoad = 0,
    SessionOnline = 1,
}

public enum SupportCommandType : byte
{
    GameDefined = 0,
    BlockPlayer = 1,
}
