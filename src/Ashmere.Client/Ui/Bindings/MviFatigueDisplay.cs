/*
 * Shows its object and a countdown while the bound FatigueInfo says that the hero is fatigued. A
 * new value and OnEnable both refresh the label and then start a routine that refreshes it each
 * second. The routine's handle in _update keeps a second one from starting beside it.
 */
namespace Ashmere.UX.MVI;

/// <summary>Is there while a hero rests, and shows for how long still.</summary>
public sealed class MviFatigueDisplay : ValueBinding
{
    private FatigueInfo? _fatigue;
    private FrameRoutine? _update;

    public UiText? TimerLabel { get; set; }

    public override void Changed(object? oldValue, object? newValue)
    {
        _fatigue = (FatigueInfo?)newValue;
        // With null the two calls below do nothing, as both check _fatigue.
        if (_fatigue == null)
            Owner.Active = false;
        UpdateValues();
        KeepUpdating();
    }

    public void UpdateValues()
    {
        if (_fatigue == null)
            return;
        Owner.Active = _fatigue.IsFatigued;
        if (_fatigue.IsFatigued && TimerLabel != null)
            TimerLabel.Text = _fatigue.FatigueTime;
    }

    protected override void OnEnable()
    {
        UpdateValues();
        KeepUpdating();
    }

    /// <summary>
    /// Forgetting the handle lets the next OnEnable start a routine again.
    /// </summary>
    protected override void OnDisable() => _update = null;

    private void KeepUpdating()
    {
        if (_update == null && _fatigue is { IsFatigued: true } && AtWork)
            _update = StartRoutine(UpdateEachSecond());
    }

    /// <summary>Ends when the hero has rested: then the object is switched off.</summary>
    private IEnumerator UpdateEachSecond()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            UpdateValues();
        }
    }

    public sealed class FatigueInfo(HeroModel hero, CommandPipeline pipeline)
    {
        /// <summary>
        /// Worked out at each read against the pipeline's time, so the same object turns false by
        /// itself once that time is reached.
        /// </summary>
        public bool IsFatigued => pipeline.Time < FatiguedUntilUtcUnixMs;
        public string FatigueTime => DateTimeHelpers.LocalizeTime(FatiguedUntilUtcUnixMs - pipeline.Time);
        public long FatiguedUntilUtcUnixMs => hero.FatiguedUntilUtcUnixMs;
    }
}
