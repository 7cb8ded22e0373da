namespace Ashmere.UX;

using System.Globalization;

/// <summary>A progress such as 37/100, counted up to.</summary>
public sealed class MviProgressValueAnimator : CountingBinding
{
    private UiText? _label;
    private float _maxValue;

    // Only the first count of the component waits.
    private float _animationWait = 0.5f;

    public override void InitializeBinding() => _label = Get<UiText>();

    public override void BindValue(object? item)
    {
        var values = (AnimationValues)item!;
        _maxValue = values.MaxValue;
        Begin((float)values.Id, values.StartValue, values.TargetValue, _animationWait);
        ChangeValue(null, item);
    }

    public override void Changed(object? oldValue, object? newValue)
    {
        TargetValue = ((AnimationValues)newValue!).TargetValue;
        base.Changed(oldValue, newValue);
        // There is no way down: what is above its goal is there with the next step. Infinity times no time would be no number.
        ActualSpeed = DisplayValue > TargetValue ? float.MaxValue : TargetValue * Speed;
        Write();
    }

    protected override void OnFrame()
    {
        if (AnimationComplete)
            return;
        _animationWait -= World.Clock.Delta;
        Advance();
        Write();
    }

    private void Write()
    {
        if (_label != null)
            _label.Text = string.Create(CultureInfo.InvariantCulture, $"{DisplayValue:f0}/{_maxValue:f0}");
    }

    public sealed record AnimationValues
    {
        /// <summary>Sent, as a single-precision number, with the event "AnimationCompleted".</summary>
        public int Id { get; init; }

        public int StartValue { get; init; }
        public int TargetValue { get; init; }
        public int MaxValue { get; init; }
    }
}
