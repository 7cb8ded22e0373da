namespace Ashmere.Content.Screens;

/// <summary>Turns a head to the player once, some time after it has appeared, and back.</summary>
public sealed class Glance : SceneComponent
{
    private const float Aside = 48, Waits = 0.5f, Stays = 2.6f, Turns = 0.3f;

    private readonly Move _yaw = new();
    private float _passed;

    protected override void OnEnable()
    {
        _passed = 0;
        _yaw.Jump(Aside);
        Turn();
    }

    protected override void OnFrame()
    {
        _passed += World.Clock.UnscaledDelta;
        _yaw.To(_passed is > Waits and < Waits + Stays ? 0 : Aside, Turns, Motion.InOutSine);
        if (_yaw.Advance(World.Clock.UnscaledDelta) || _yaw.Value == _yaw.Goal)
            Turn();
    }

    private void Turn() => Transform.LocalRotation = Angles.ToRotation(0, _yaw.Value);
}
