/*
 * Drives a progress bar from a start to an end value with the counting of CountingBinding.
 * BindValue sets up the range and begins the count, Changed redirects it to another end, and
 * OnFrame advances it and copies DisplayValue to the bar's FinalValue. Without a bar on the object
 * the count still runs and its event is still sent.
 */
namespace Ashmere.UX;

/// <summary>A bar on which what was gained grows from the old value to the new one.</summary>
public sealed class MviAnimatedProgressBarWithDelta : CountingBinding
{
    private ProgressBarWithDelta? _progressBar;

    /// <summary>Seconds before the bar begins to grow.</summary>
    public float AnimationWait { get; set; } = 0.5f;

    public override void InitializeBinding() => _progressBar = Get<ProgressBarWithDelta>();

    public override void BindValue(object? item)
    {
        var values = (AnimationValues)item!;
        if (_progressBar != null)
            (_progressBar.MinValue, _progressBar.MaxValue, _progressBar.Value) = (values.MinValue, values.MaxValue, values.StartValue);
        // Must come before ChangeValue, because Changed measures its speed from the DisplayValue
        // set here.
        Begin(values.Id, values.StartValue, values.EndValue, AnimationWait);
        ChangeValue(null, item);
    }

    public override void Changed(object? oldValue, object? newValue)
    {
        TargetValue = ((AnimationValues)newValue!).EndValue;
        base.Changed(oldValue, newValue);
        // Measured from where the count stands now: at 40 with a new end of 100 the speed is 120,
        // so the rest again takes half a second.
        ActualSpeed = MathF.Abs(DisplayValue - TargetValue) * Speed;
        Show();
    }

    protected override void OnFrame()
    {
        // Once the count is complete, the bar isn't written to each frame.
        if (AnimationComplete)
            return;
        Advance();
        Show();
    }

    private void Show()
    {
        if (_progressBar != null)
            _progressBar.FinalValue = DisplayValue;
    }

    public sealed record AnimationValues
    {
        /// <summary>Sent with the event "AnimationCompleted".</summary>
        public string Id { get; init; } = "";

        public float StartValue { get; init; }
        public float EndValue { get; init; }
        public float MinValue { get; init; }
        public float MaxValue { get; init; }
    }
}
