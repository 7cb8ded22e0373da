namespace Ashmere.Client.Services;

/// <summary>Calls back after the next command of a type, once. Making it is all that a caller does.</summary>
public sealed class OnCommandExecutedAction<T>
{
    private readonly CommandPipeline _pipeline;
    private readonly Action<T> _onExecuted;

    public OnCommandExecutedAction(CommandPipeline pipeline, Action<T> onExecuted)
    {
        _pipeline = pipeline;
        _onExecuted = onExecuted;
        pipeline.OnCommandExecuted += OnCommandExecuted;
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        if (command is not T expected)
            return;

        _pipeline.OnCommandExecuted -= OnCommandExecuted;
        _onExecuted(expected);
    }
}
