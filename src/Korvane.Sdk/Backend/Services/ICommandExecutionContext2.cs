namespace Vexo.Sdk;

public interface ICommandExecutionContext2 : ICommandExecutionContext
{
    /// <summary>The sequence number of the command being executed.</summary>
    long Sequence { get; }

    /// <summary>The time of the command being executed, in Unix milliseconds.</summary>
    long Time { get; }

    IIapService IapService { get; }
}
