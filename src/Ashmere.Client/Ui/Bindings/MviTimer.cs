namespace Ashmere.UX.MVI;

using Ashmere.States;

/// <summary>
/// Counts down to a moment, or up from it, in the two largest units. The text changes only when one of them has passed
/// since the last change, or with the language.
/// </summary>
public sealed class MviTimer : ValueBinding<UiText>
{
    private CommandPipeline? _pipeline;
    private object[] _parameters = [];
    private long _referenceTime;
    private int _timePlace = -1;
    private bool _firstUpdate;
    private TimeSpan _shown;
    private string? _language;

    public bool IsIncreasing { get; set; }

    /// <summary>The text around the time; empty shows the time alone.</summary>
    public string FormatLocalizationId { get; set; } = "";

    /// <summary>Where the moment stands among the values, when there are several. The others go into the text as they are.</summary>
    public int ParameterIndex { get; set; } = -1;

    /// <summary>Another clock than the session's, in Unix milliseconds.</summary>
    internal Func<long>? Now { get; set; }

    public override void InitializeBinding()
    {
        base.InitializeBinding();
        // Developers' scenes open screens without the game around them.
        _pipeline = World.Find<StateManager>() is { Enabled: true } game ? game.GlobalState?.Pipeline : null;
    }

    protected override void Show(UiText target, object? value)
    {
        switch (value)
        {
            case long time:
                (_parameters, _referenceTime, _timePlace) = ([""], time, 0);
                break;
            case object[] values:
                _parameters = [.. values.Select((v, i) => i == ParameterIndex ? "" : TextOf(v))];
                (_referenceTime, _timePlace) = ParameterIndex >= 0 ? ((long)values[ParameterIndex], ParameterIndex) : (0, -1);
                break;
            default:
                throw new ArgumentException($"{value ?? "Nothing"} is no moment.", nameof(value));
        }

        _firstUpdate = true;
        Refresh();
    }

    protected override void OnLateFrame()
    {
        if (_parameters.Length > 0)
            Refresh();
    }

    private void Refresh()
    {
        var passed = (Now?.Invoke() ?? _pipeline?.Time ?? DeviceClock.NowMs) - _referenceTime;
        var span = TimeSpan.FromMilliseconds(IsIncreasing ? passed : -passed);
        var change = _firstUpdate ? TimeSpan.Zero : IsIncreasing ? span - _shown : _shown - span;
        (var key, var large, var small, var step) = span switch
        {
            { TotalDays: >= 1 } => ("TimeFormat.d.h", span.Days, span.Hours, TimeSpan.FromHours(1)),
            { TotalHours: >= 1 } => ("TimeFormat.h.m", span.Hours, span.Minutes, TimeSpan.FromMinutes(1)),
            { TotalMinutes: >= 1 } => ("TimeFormat.m.s", span.Minutes, span.Seconds, TimeSpan.FromSeconds(1)),
            _ => ("TimeFormat.s", int.Max(span.Seconds, 0), -1, TimeSpan.FromSeconds(1)),
        };
        if (!_firstUpdate && change < step && _language == Localization.Instance.CurrentLanguage)
            return;

        var text = small < 0 ? Localization.Instance.GetText(key, large) : Localization.Instance.GetText(key, large, small);
        if (_timePlace >= 0)
            _parameters[_timePlace] = text;
        Target!.Text = FormatLocalizationId.Length > 0 ? Localization.Instance.GetText(FormatLocalizationId, _parameters) : text;
        _firstUpdate = false;
        _language = Localization.Instance.CurrentLanguage;
        _shown = span;
    }
}
