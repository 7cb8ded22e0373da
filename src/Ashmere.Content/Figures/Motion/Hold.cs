namespace Ashmere.Content.Figures.Motion;

using Ashmere.Content.Weapons;

/// <summary>How a weapon lies in the hands: across the body while walking, ahead while aiming.</summary>
/// <param name="Carry">The place of the hand that holds it, on the chest of a grown person.</param>
/// <param name="CarryTurn">Where the barrel points: pitch, yaw and roll.</param>
public sealed record Hold(Vector3 Carry, Vector3 CarryTurn, Vector3 Aim, Vector3 AimTurn)
{
    /// <summary>Degrees by which the chest turns away to aim.</summary>
    public float Sideways { get; init; }

    public bool BothHands { get; init; } = true;

    /// <summary>Bows lie in the left hand.</summary>
    public bool LeftHanded { get; init; }

    /// <summary>From the holding hand to the other one's place on the weapon.</summary>
    public Vector3 Support { get; init; }

    public static Hold Of(WeaponClass kind)
    {
        var look = WeaponLooks.Of(kind);
        Hold hold = kind switch
        {
            WeaponClass.Pistol => new(new(0.02f, 1.13f, 0.25f), new(-28, -40, 0), new(0.03f, 1.41f, 0.5f), Vector3.Zero) { Sideways = 10 },
            WeaponClass.Bow => new(new(-0.16f, 1.18f, 0.3f), new(-24, -78, 0), new(0.07f, 1.42f, 0.53f), new(0, 0, -8)) { Sideways = 42, LeftHanded = true },
            WeaponClass.Melee => new(new(0.1f, 1.05f, 0.2f), new(-28, -68, 20), new(0.18f, 1.18f, 0.34f), new(-58, -12, 0)) { Sideways = -12 },
            WeaponClass.Throwable => new(new(0.28f, 0.98f, 0.16f), Vector3.Zero, new(0.26f, 1.5f, -0.1f), new(-30, 0, 0)) { BothHands = false, Sideways = 25 },
            WeaponClass.LMG => new(new(0.17f, 1.04f, 0.2f), new(-14, -62, 0), new(0.16f, 1.18f, 0.18f), new(0, 0, 0)) { Sideways = 18 },
            _ => new(new(0.12f, 1.06f, 0.22f), new(-24, -72, 0), new(0.1f, 1.38f, 0.2f), Vector3.Zero) { Sideways = 24 },
        };
        return hold with { Support = look.Support - look.Grip };
    }

    /// <summary>Puts both hands where they belong between carrying (0) and aiming (1) in a direction.</summary>
    public void Place(Stance body, float aim, float pitch = 0, float yaw = 0, Vector3 kick = default)
    {
        (var place, var turn) = body.OnChest(Carry, Angles.ToRotation(CarryTurn));
        if (aim > 0)
        {
            // The arms swing about the shoulders, wherever the chest has gone.
            var shoulders = new Vector3(0, 1.4f, 0);
            var look = Angles.ToRotation(pitch, yaw);
            place = Vector3.Lerp(place, shoulders + Vector3.Transform(Aim + kick - shoulders, look) + body.ChestShift, aim);
            turn = Quaternion.Slerp(turn, look * Angles.ToRotation(AimTurn), aim);
        }

        byte holding = (byte)(LeftHanded ? 3 : 0), other = (byte)(LeftHanded ? 0 : 3);
        body.Hand(holding, place, turn);
        if (BothHands)
            body.Hand(other, place + Vector3.Transform(Support, turn), turn);
    }
}
