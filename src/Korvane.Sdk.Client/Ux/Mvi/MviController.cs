namespace Korvane.Sdk.UX.Mvi;

using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Globalization;
using Vexo.Sdk;

/// <summary>
/// The root of a screen's bindings. It hands them the view model and looks for changes as often as its options say: once
/// a second by itself, and whenever the view model is dirty or the player has chosen another language.
/// </summary>
public sealed class MviController : MviBindingBase
{
    /// <summary>How to leave each event that the screen follows.</summary>
    private readonly Dictionary<object, Action> _followed = [];
    private bool _forceUpdateOnIntervals, _updatePending;
    private int _nextUpdateAt = int.MinValue;
    private string? _language;

    /// <summary>Which executed commands can change what a screen shows; without it all of them.</summary>
    public static Func<IModelCommand, bool>? CommandExecuteFilter { get; set; }

    public IntervalUpdateUnit IntervalUnit { get; set; } = IntervalUpdateUnit.Milliseconds;
    public int UpdateInterval { get; set; } = 1000;
    public LogLevel LogLevel { get; set; } = LogLevel.Warn;

    public MviController Bind(ViewModelBase viewModel)
    {
        ViewModel = viewModel;
        _language = Localization.Instance.CurrentLanguage;
        InitializeMviBindingBase(viewModel, Owner, includeCurrent: false);
        BindChildren("", viewModel);
        return this;
    }

    public MviController WithUpdatesAfterCommands(CommandPipeline pipeline) => Follow((pipeline, "commands"),
        () => pipeline.OnCommandExecuted += CommandExecuted, () => pipeline.OnCommandExecuted -= CommandExecuted);

    public MviController WithUpdatesAfterSharedMessages(CommandPipeline pipeline) => Follow((pipeline, "messages"),
        () => pipeline.OnSharedMessage += SharedMessageReceived, () => pipeline.OnSharedMessage -= SharedMessageReceived);

    public MviController WithUpdatesAfterSharedCommands(CommandPipeline pipeline) => Follow((pipeline, "shared commands"),
        () => pipeline.OnSharedCommandExecuted += SharedCommandReceived, () => pipeline.OnSharedCommandExecuted -= SharedCommandReceived);

    public MviController WithUpdatesAfterSharedCommands(CommandPipeline pipeline, SharedModel sharedModel) => Follow((pipeline, sharedModel),
        () => pipeline.RegisterOnSharedCommandExecuted(sharedModel, SharedCommandReceived),
        () => pipeline.UnregisterOnSharedCommandExecuted(sharedModel, SharedCommandReceived));

    public MviController WithIntervalUpdates(IntervalUpdateUnit unit, int intervalAmount)
    {
        IntervalUnit = unit;
        UpdateInterval = intervalAmount;
        _forceUpdateOnIntervals = true;
        return this;
    }

    /// <summary>Looks for changes only when the view model is dirty or <see cref="ForceUpdate"/> asks.</summary>
    public MviController WithForcedUpdates()
    {
        if (!_forceUpdateOnIntervals)
            IntervalUnit = IntervalUpdateUnit.None;
        return this;
    }

    public void ForceUpdate() => _updatePending = true;

    public void CommandExecuted(IModelCommand command) => _updatePending |= CommandExecuteFilter?.Invoke(command) ?? true;
    public void SharedMessageReceived(Guid brokerId, long sequence, Guid senderId, ISharedMessage message) => ForceUpdate();
    public void SharedCommandReceived(Guid senderId, ISharedCommand sharedCommand) => ForceUpdate();

    public override void Changed(object? oldValue, object? newValue)
    {
    }

    protected override void OnCreate() => Log.SetLogLevel(LogLevel);

    protected override void OnFrame()
    {
        if (ViewModel == null)
            return;
        var now = IntervalUnit switch
        {
            IntervalUpdateUnit.Frames => World.Clock.Frame,
            IntervalUpdateUnit.Milliseconds => (int)(World.Clock.Time * 1000),
            _ => 0,
        };
        _updatePending |= ViewModel.IsDirty || _language != Localization.Instance.CurrentLanguage || (IntervalUnit != IntervalUpdateUnit.None && now >= _nextUpdateAt);
        if (!_updatePending)
            return;
        _language = Localization.Instance.CurrentLanguage;
        _nextUpdateAt = UpdateInterval > 0 ? now + UpdateInterval - now % UpdateInterval : 0;
        _updatePending = false;
        try
        {
            ViewModel.CheckInternal();
        }
        catch (Exception error)
        {
            _updatePending = true;
            throw new Exception("Binding update failed for " + GetSceneObjectPath(this), error);
        }
    }

    protected override void OnDestroy()
    {
        Unwatch();
        foreach (var leave in _followed.Values)
            leave();
    }

    /// <summary>Once only, as a screen that opens again is bound again with all its options.</summary>
    private MviController Follow(object source, Action follow, Action leave)
    {
        if (_followed.TryAdd(source, leave))
            follow();
        return WithForcedUpdates();
    }
}
