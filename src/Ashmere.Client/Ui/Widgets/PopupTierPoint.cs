namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>One step on the way to a reward. It bounces when it is reached.</summary>
public sealed class PopupTierPoint : SceneComponent
{
    private AnimatedFloat? _animatedUp, _animatedDown;
    private float _targetScale = 1;
    private CompleteState _currentState = CompleteState.NotDone;

    public enum CompleteState
    {
        Done = 0,
        Current = 1,
        NotDone = 2,
    }

    // The three looks of the step.
    public SceneObject Done { get; set; } = null!;
    public SceneObject Current { get; set; } = null!;
    public SceneObject NotDone { get; set; } = null!;

    /// <summary>By how much it grows for a moment.</summary>
    public float BounceScale { get; set; } = 0.05f;

    /// <summary>Seconds up, and as many down again.</summary>
    public float BounceDuration { get; set; } = 0.4f;

    public void SetState(CompleteState state, bool immediately)
    {
        if (state == _currentState)
            return;
        Show(state);
        if (immediately || state == CompleteState.NotDone)
            return;
        _animatedUp = new AnimatedFloat(_targetScale, _targetScale + BounceScale, BounceDuration);
        _animatedDown = new AnimatedFloat(_targetScale + BounceScale, _targetScale, BounceDuration);
    }

    public void Reset() => Show(CompleteState.NotDone);

    public void SetTargetScale(float targetScale) => _targetScale = targetScale;

    protected override void OnFrame()
    {
        // The way down begins when it is first read.
        if (!Advance(ref _animatedUp))
            Advance(ref _animatedDown);
    }

    private void Show(CompleteState state)
    {
        _currentState = state;
        Done.Active = state == CompleteState.Done;
        Current.Active = state == CompleteState.Current;
        NotDone.Active = state == CompleteState.NotDone;
    }

    private bool Advance(ref AnimatedFloat? half)
    {
        if (half == null)
            return false;
        Transform.LocalScale = new Vector3(half.GetValue());
        if (half.IsFinished)
            half = null;
        return true;
    }
}
