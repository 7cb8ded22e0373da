namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Commands and other numbered requests, from their number to their acknowledgement.</summary>
public sealed partial class CommandPipeline
{
    /// <summary>Every request that the backend has not acknowledged, in the order in which it must arrive.</summary>
    private readonly SortedDictionary<long, CommandWrapper> _outgoingCommandQueue = [];
    private readonly Queue<IModelCommand> _executedCommands = [];
    private readonly SemaphoreSlim _executeSemaphore = new(1);

    /// <summary>The last number given out.</summary>
    private long _sequence;
    private long _previousCommandDeviceTimeMs;
    private long _lastSentMessageTime;

    /// <summary>How many requests the backend has not acknowledged.</summary>
    internal int WaitingRequests => _outgoingCommandQueue.Count;

    /// <summary>
    /// Executes the command on the player's models before it returns, and lets the backend execute it too. A command
    /// that fails here is reported and never sent.
    /// </summary>
    /// <param name="command">The command.</param>
    /// <param name="serverExecutedCallback">Called once, when the backend has acknowledged the command.</param>
    public void ExecuteCommand(IModelCommand command, Action? serverExecutedCallback = null)
    {
        try
        {
            _log.Trace(() => $"ExecuteCommand {command.GetType()}, sequence {_sequence + 1}");
            var time = BeginCommand();
            var payload = _gameManager!.ExecuteCommand(_context, command);
            Send(new CommandBuilder(_sequence + 1, time, payload), (filter, builder) => filter.FilterCommand(builder),
                serverExecutedCallback == null ? null : _ => serverExecutedCallback());
        }
        catch (Exception error)
        {
            ReportFailedCommand("ExecuteCommand", command, error);
            return;
        }

        AnnounceExecutedCommands();
    }

    /// <summary>
    /// Like <see cref="ExecuteCommand"/> for a command that has to wait for something. The task ends when the command has
    /// run here; such commands run one at a time.
    /// </summary>
    public async Task ExecuteCommandAsync(IModelCommand command)
    {
        await _executeSemaphore.WaitAsync();
        try
        {
            _log.Trace(() => $"ExecuteCommandAsync {command.GetType()}, sequence {_sequence + 1}");
            var time = BeginCommand();
            var payload = await _gameManager!.ExecuteCommandAsync(_context, command);
            Send(new CommandBuilder(_sequence + 1, time, payload), (filter, builder) => filter.FilterCommand(builder), null);
        }
        catch (Exception error)
        {
            ReportFailedCommand("ExecuteCommandAsync", command, error);
            return;
        }
        finally
        {
            _executeSemaphore.Release();
        }

        AnnounceExecutedCommands();
    }

    private long BeginCommand()
    {
        var now = DeviceClock.NowMs;
        var difference = now - _previousCommandDeviceTimeMs;
        if (difference < 0)
            OnDeviceTimeEarlierThanPreviousCommand?.Invoke(difference,
                "Current device time is set to earlier than it was during previous command execution");

        _previousCommandDeviceTimeMs = now;
        _context.Time = Time;
        _context.Sequence = _sequence;
        return _context.Time;
    }

    private void ReportFailedCommand(string operation, IModelCommand command, Exception error)
    {
        _log.Error(() => $"{operation} {command.GetType()} {error}");
        OnError?.Invoke(SdkTransportError.ExecuteCommand, $"{operation} {command.GetType()} {error.Message}");
    }

    private void AnnounceExecutedCommands()
    {
        while (_executedCommands.TryDequeue(out var command))
            OnCommandExecuted?.Invoke(command);
    }

    /// <summary>Shows the request to the filters, builds its message and sends it.</summary>
    private void Send<T>(T builder, Action<ICommandPipelineFilter, T> show, Action<VexoMessageReader>? onResult)
        where T : CommandPipelineBuilderBase
    {
        foreach (var filter in _filters)
            show(filter, builder);

        var wrapper = builder.Build();
        wrapper.ResultCallback = onResult;
        QueueAndDispatch(wrapper);
    }

    /// <summary>Sends a numbered request that filters don't see.</summary>
    private void Send(PlatformCommand kind, Action<VexoMessageBuilder> writeFields, Action<VexoMessageReader>? onResult)
    {
        var wrapper = new CommandWrapper { Sequence = _sequence + 1, Time = Time, ResultCallback = onResult };
        var message = VexoMessageBuilder.Command().Write(kind).Write(wrapper.Sequence).Write(wrapper.Time);
        writeFields(message);
        wrapper.Payload = message.BuildCopy();
        QueueAndDispatch(wrapper);
    }

    private void QueueAndDispatch(CommandWrapper wrapper)
    {
        _log.Trace(() => $"Queueing command with sequence {wrapper.Sequence}");
        _outgoingCommandQueue.Add(wrapper.Sequence, wrapper);
        // Only now is the number spent: a message that can't be built leaves no gap for the backend to wait on.
        _sequence = wrapper.Sequence;
        Dispatch(wrapper.Payload);
    }

    /// <summary>Sends a message if there is a session. A numbered one otherwise goes out when there is.</summary>
    private void Dispatch(byte[] message)
    {
        if (State != ConnectionState.Connected)
            return;

        _lastSentMessageTime = DeviceClock.SteadyMs;
        _transport.Send(message);
    }

    private void SendAgain(long after)
    {
        foreach (var wrapper in _outgoingCommandQueue.Values.Where(wrapper => wrapper.Sequence > after).ToList())
            Dispatch(wrapper.Payload);
    }

    private void OnCommandAcknowledgement(VexoMessageReader reader)
    {
        var sequence = reader.ReadInt64();
        reader.ReadInt64();
        if (!_outgoingCommandQueue.TryGetValue(sequence, out var wrapper))
            return;

        wrapper.ResultCallback?.Invoke(reader);
        _outgoingCommandQueue.Remove(sequence);
    }

    private void OnCommandFailed(VexoMessageReader reader)
    {
        var sequence = reader.ReadInt64();
        reader.ReadInt64();
        Report(SdkTransportError.ExecuteCommand, $"Command sequence {sequence} failed: {reader.ReadString()}");
    }
}
