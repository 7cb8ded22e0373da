namespace Korvane.Sdk.UX.Effect;

using System.Numerics;
using Korvane.Engine;

/// <summary>Sits on every effect that plays: ends it in time, and moves it along with something else.</summary>
public sealed class EffectController : SceneComponent
{
    private readonly List<EffectPower> _effectPowers = [];
    private double _startTime;

    /// <summary>In seconds; 0 has no end. Only effects that the manager knows end by themselves.</summary>
    public float Duration { get; set; }

    public SceneObject? FollowThis { get; set; }
    public Vector3 Offset { get; set; }

    /// <summary>In degrees.</summary>
    public Vector3 Rotation { get; set; }

    public bool UseRotation { get; set; }

    /// <summary>How strong the effect is when it begins, from 0 to 1.</summary>
    public float Power { get; set; }

    public void SetPower(float pow)
    {
        foreach (var power in _effectPowers)
            power.SetPower(pow);
    }

    protected override void OnCreate()
    {
        _startTime = World.Clock.Time;
        Owner.GetAllBelow(_effectPowers);
        SetPower(Power);
    }

    protected override void OnFrame()
    {
        if (Duration > 0 && World.Clock.Time - _startTime > Duration)
        {
            EffectManager.Instance?.DestroyEffect(this);
            if (Destroyed)
                return;
        }

        if (FollowThis.Alive() is { } followed)
            Transform.Position = followed.Transform.Position + Offset;
        if (UseRotation)
            Transform.LocalAngles = Rotation;
    }

    // An effect inside something that is destroyed ends with it.
    protected override void OnDestroy() => EffectManager.Instance?.RemoveEffect(this);
}
