namespace Ashmere.Combat;

using Korvane.Sdk.Math;

/// <summary>What slows an actor down for now: the pace of its herd, and a wound.</summary>
public readonly record struct ActorNavigationSpeedModifiers(FixedPoint Herd, FixedPoint CripplingShot)
{
    public static readonly ActorNavigationSpeedModifiers Default = new(1, 1);

    public static implicit operator FixedPoint(ActorNavigationSpeedModifiers modifiers) => modifiers.Herd * modifiers.CripplingShot;
}
