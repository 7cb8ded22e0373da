namespace Ashmere.Content;

/// <summary>
/// A number on its way to a goal, for components that animate themselves: set the goal, call <see cref="Advance"/> each
/// frame, and stop when it answers false.
/// </summary>
public sealed class Move(float value = 0)
{
    private float _from, _seconds, _passed;
    private Func<float, float> _easing = Motion.OutQuad;

    public float Value { get; private set; } = value;
    public float Goal { get; private set; } = value;

    public void Jump(float value) => (Value, Goal, _seconds) = (value, value, 0);

    public void To(float goal, float seconds, Func<float, float> easing)
    {
        if (goal == Goal)
            return;
        (_from, Goal, _seconds, _passed, _easing) = (Value, goal, seconds, 0, easing);
    }

    /// <summary>False once the goal is reached.</summary>
    public bool Advance(float delta)
    {
        if (_seconds <= 0)
            return false;
        _passed += delta;
        if (_passed < _seconds)
        {
            Value = _from + (Goal - _from) * _easing(_passed / _seconds);
            return true;
        }

        Jump(Goal);
        return false;
    }
}
