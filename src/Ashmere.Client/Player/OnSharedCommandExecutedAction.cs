namespace Ashmere.Client.Services;

using Vexo.Sdk;

/// <summary>Like <see cref="OnCommandExecutedAction{T}"/>, for the commands of one shared model.</summary>
public sealed class OnSharedCommandExecutedAction<T>
{
    private readonly SharedModel _sharedModel;
    private readonly CommandPipeline _pipeline;
    private readonly Action<T> _onExecuted;

    public OnSharedCommandExecutedAction(SharedModel sharedModel, CommandPipeline pipeline, Action<T> onExecuted)
    {
        _sharedModel = sharedModel;
        _pipeline = pipeline;
        _onExecuted = onExecuted;
        pipeline.RegisterOnSharedCommandExecuted(sharedModel, OnSharedCommandExecuted);
    }

    private void OnSharedCommandExecuted(Guid senderId, ISharedCommand command)
    {
        if (command is not T expected)
            return;

        _pipeline.UnregisterOnSharedCommandExecuted(_sharedModel, OnSharedCommandExecuted);
        _onExecuted(expected);
    }
}
