namespace Korvane.Sdk.Analytics.Model;

using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>
/// Sends one event for each tracked command: what the command recorded, and how every watched model changed.
/// Around each command the model manager calls <see cref="RecordCommandInfo"/>, then perhaps
/// <see cref="RecordCommandFailure"/>, and always <see cref="SendEvents"/>.
/// </summary>
public sealed class ModelAnalyticsManager : IAnalyticsManager
{
    private const string ModelEventType = "model_event";

    private readonly ModelAnalyticsScope _scope = new();
    private readonly List<AnalyzableContainer> _registered = [];
    private readonly List<IAnalyzable> _unregistered = [];
    private readonly HashSet<IEmitsRecords> _watched = [];
    private bool _processAnalyzables = true;

    /// <summary>The context of the session's commands.</summary>
    public ModelCommandContext Context { get; set; } = null!;

    /// <summary>While false, nothing is collected or sent.</summary>
    public bool Enabled { get; set; } = true;

    public bool TrackAnalytics { get; set; } = true;

    /// <summary>The running command's recorder.</summary>
    public Recordable Recordable { get; } = new();

    public Type? CurrentCommandType { get; private set; }

    public IRecordable Analytics => Recordable;

    public IAnalyticsScope Scope => _scope;

    public void RegisterAnalyzable(IAnalyzable? analyzable, IRecordable? properties)
    {
        if (!Enabled)
            return;
        if (!_processAnalyzables)
            throw new InvalidOperationException(
                "Registering analyzables is not allowed from commands marked with IOmitModelAnalyticsCommand");
        if (analyzable != null)
            _registered.Add(new AnalyzableContainer(analyzable, properties as Recordable));
    }

    /// <summary>
    /// A deleted model is reported once more and then forgotten; otherwise every command of a long session
    /// would compare all the models that ever were.
    /// </summary>
    public void UnregisterAnalyzable(IAnalyzable analyzable)
    {
        if (Enabled)
            _unregistered.Add(analyzable);
    }

    public void RecordCommandInfo(Type commandType)
    {
        if (!Enabled)
            return;
        Recordable.ParentName = commandType.Name;
        TrackAnalytics = true;
        _processAnalyzables = !typeof(IOmitModelAnalyticsCommand).IsAssignableFrom(commandType);
        CurrentCommandType = commandType;
        foreach (var view in _watched)
            view.SetCommandType(commandType);
    }

    public void RecordCommandFailure(string message)
    {
        if (Enabled)
            Recordable.RecordField(FieldNames.CommandFailedMessage, message);
    }

    /// <summary>What an untracked command recorded stays and joins the next tracked command's event.</summary>
    public void SendEvents()
    {
        if (!Enabled)
            return;

        var processAnalyzables = _processAnalyzables;
        _processAnalyzables = true;
        if (!TrackAnalytics)
            return;

        _scope.AttachScope(Recordable, tryClearScope: true);
        Recordable.RecordField("command_type", Recordable.ParentName);
        Recordable.RecordField("command_time", Context.Time);
        Context.VexoContext.AnalyticService.SendEvent(new AnalyticsEvent
        {
            EventType = ModelEventType,
            Properties = Recordable.PopRecords(),
            Treemap = processAnalyzables ? GetModelAnalytics() : null,
        });
        if (processAnalyzables)
            ForgetUnregistered();
        _watched.RemoveWhere(static view => view.Expired);
    }

    private Dictionary<string, List<Dictionary<string, string>>> GetModelAnalytics()
    {
        foreach (var (analyzable, properties) in _registered)
            Watch(analyzable.GetAnalyticsView(), properties);
        _registered.Clear();

        var records = new Dictionary<string, List<Dictionary<string, string>>>();
        List<IEmitsRecords>? failed = null;
        foreach (var view in _watched)
            try
            {
                Collect(view, records);
            }
            catch (Exception e)
            {
                Context.VexoContext.LoggingService.Warn(
                    () => $"Error in collecting model snapshots of command {Recordable.ParentName}, "
                        + $"message: {e.Message}, stack: {e.StackTrace}");
                (failed ??= []).Add(view);
            }

        if (failed != null)
            _watched.ExceptWith(failed);
        return records;
    }

    private void ForgetUnregistered()
    {
        foreach (var analyzable in _unregistered)
            _watched.Remove(analyzable.GetAnalyticsView());
        _unregistered.Clear();
    }

    private void Watch(IEmitsRecords view, Recordable? properties)
    {
        view.SetCommandType(CurrentCommandType!);
        if (properties is { HasRecords: true } && _watched.TryGetValue(view, out var watched))
        {
            watched.RecordProperties(properties);
            return;
        }

        view.RecordProperties(properties);
        _watched.Add(view);
    }

    private void Collect(IEmitsRecords view, Dictionary<string, List<Dictionary<string, string>>> records)
    {
        if (view.GetRecordable() is not Recordable { HasRecords: true } recordable)
            return;

        _scope.AttachScope(recordable, tryClearScope: false);
        if (!records.TryGetValue(recordable.ParentName, out var ofType))
            records.Add(recordable.ParentName, ofType = []);
        ofType.Add(recordable.PopRecords());
    }

    public static class FieldNames
    {
        public const string CommandFailedMessage = "command_failed_message";
    }
}
