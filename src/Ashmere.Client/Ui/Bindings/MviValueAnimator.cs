namespace Ashmere.UX;

/// <summary>A number, or a time, that is counted up or down to.</summary>
public sealed class MviValueAnimator : CountingBinding
{
    private UiText? _label;
    private bool _isCountDown, _useTimeFormat;
    private string _formatToUse = "f0";
    private float _writtenValue = float.NaN;

    /// <summary>Seconds before the count begins.</summary>
    public float AnimationWait { get; set; } = 0.5f;

    public bool HideWhenZero { get; set; }

    public override void InitializeBinding() => _label = Get<UiText>();

    public override void BindValue(object? item)
    {
        var values = (AnimationValues)item!;
        (_isCountDown, _useTimeFormat) = (values.Countdown, values.UseTimeFormat);
        _formatToUse = string.IsNullOrEmpty(values.CustomFormat) ? "f0" : values.CustomFormat;
        Begin(values.Id, values.StartValue, values.EndValue, AnimationWait);
        ChangeValue(null, item);
    }

    /// <summary>Moves the goal of a count that still runs.</summary>
    public override void Changed(object? oldValue, object? newValue)
    {
        TargetValue = ((AnimationValues)newValue!).EndValue;
        base.Changed(oldValue, newValue);
        _writtenValue = float.NaN;
        Write();
    }

    protected override void OnFrame()
    {
        if (AnimationComplete && !_isCountDown)
            return;
        Advance();
        if (_isCountDown)
            CountDown(World.Clock.Delta);
        Write();
    }

    private void CountDown(float time)
    {
        if (AnimationComplete)
            DisplayValue -= time;
        else
            TargetValue -= time;
        DisplayValue = MathF.Max(DisplayValue, 0);
    }

    private void Write()
    {
        if (_label == null)
            return;
        if (HideWhenZero)
            _label.Enabled = !Approximately(DisplayValue, 0);
        // Times change once a second, and most of them run for hours.
        var value = _useTimeFormat ? MathF.Floor(DisplayValue) : DisplayValue;
        if (value == _writtenValue)
            return;
        _writtenValue = value;
        _label.Text = _useTimeFormat
            ? DateTimeHelpers.LocalizeTime(TimeSpan.FromSeconds(DisplayValue), useTotalSeconds: false)
            : DisplayValue.ToString(_formatToUse, Localization.Instance.Culture);
    }

    public sealed record AnimationValues
    {
        /// <summary>Sent with the event "AnimationCompleted".</summary>
        public string Id { get; init; } = "";

        public int StartValue { get; init; }
        public int EndValue { get; init; }

        /// <summary>Goes on counting down to 0, in seconds, once the end value is reached.</summary>
        public bool Countdown { get; init; }

        public bool UseTimeFormat { get; init; }

        /// <summary>Such as "+0"; empty shows whole numbers.</summary>
        public string CustomFormat { get; init; } = "";
    }
}
