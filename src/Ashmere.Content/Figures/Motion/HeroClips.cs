namespace Ashmere.Content.Figures.Motion;

using static Ashmere.Content.Figures.Motion.Words;
using static Korvane.Engine.Smooth;

/// <summary>The single movements of fighters. Time runs from 0 to 1.</summary>
internal static class HeroClips
{
    public static void Stand(Stance body, Hold hold, float time)
    {
        float breath = Wave(time), sway = Wave(time * 0.5f + 0.1f);
        body.Hips(new(0.012f * sway, -0.012f + 0.003f * breath, 0), yaw: 4);
        body.Turn(Bone.Spine, 1.5f * breath, -2);
        body.Turn(Bone.Chest, -2 - 1.5f * breath, 2, 0.6f * sway);
        body.Turn(Bone.Head, 1 + breath, -4 + 5 * sway);
        body.Foot(0, new(0.03f, 0, -0.06f), yaw: 16);
        body.Foot(3, new(-0.02f, 0, 0.07f), yaw: -9);
        hold.Place(body, 0);
    }

    /// <summary>Straight up, and then after it.</summary>
    public static void FireFlare(Stance body, float time, IAnimationValues values)
    {
        float up = Ease(time * 5) * Ease((1 - time) * 8), kick = MathF.Max(0, 1 - MathF.Abs(time - 0.43f) * 20);
        body.Hips(new(0.03f * up, -0.02f - 0.03f * kick, 0), yaw: 4 * up, roll: -2 * up);
        body.Turn(Bone.Spine, -3 * up, 0, 2 * up);
        body.Turn(Bone.Chest, -7 * up - 4 * kick, -2 * up, 3 * up);
        body.Turn(Bone.Head, -26 * up, 4 * up, -2 * up);
        body.Foot(0, new(0.09f, 0, 0.08f), yaw: 18);
        body.Foot(3, new(-0.09f, 0, -0.06f), yaw: -20);
        body.Hand(0, Vector3.Lerp(new(0.26f, 0.94f, 0.08f), new(0.3f, 2.04f - 0.08f * kick, 0.08f), up), Angles.ToRotation(-88 * up, 6 * up));
        body.Hand(3, new(-0.24f, 1.02f, 0.08f), Angles.ToRotation(0, 70));
    }

    /// <summary>Looks at the paper, up at the land, and at the paper again.</summary>
    public static void ReadMap(Stance body, float time, IAnimationValues values)
    {
        float held = Ease(time * 8) * Ease((1 - time) * 8), up = Ease((time - 0.35f) * 8) * Ease((0.62f - time) * 8);
        body.Hips(new(0.01f * Wave(time * 2), -0.015f, 0), yaw: 4);
        body.Turn(Bone.Spine, 3);
        body.Turn(Bone.Chest, 3, 3 * up * Wave(time * 2));
        body.Turn(Bone.Head, float.Lerp(26, -6, up) * held, 22 * up * Wave(time * 3));
        body.Foot(0, new(0.04f, 0, 0.05f), yaw: 14);
        body.Foot(3, new(-0.03f, 0, -0.05f), yaw: -12);
        foreach (var side in Skeleton.Sides)
        {
            float outwards = side == 0 ? 1 : -1;
            body.Hand(side, Vector3.Lerp(new(outwards * 0.26f, 0.94f, 0.08f), new(outwards * 0.27f, 1.22f, 0.42f), held), Angles.ToRotation(-40 * held, -outwards * 30 * held));
        }
    }

    public static void Walk(Stance body, Hold hold, Gait gait, float time)
    {
        Walking.Stride(body, gait, time);
        hold.Place(body, 0);
    }

    public static void Crouch(Stance body, Hold hold, float time, IAnimationValues values) => Kneel(body, hold, time, values.GetFloat("coverDirection") * 0.2f);

    private static void Kneel(Stance body, Hold hold, float time, float yaw = 0)
    {
        var breath = Wave(time);
        body.Hips(new(0, -0.42f + 0.006f * breath, -0.06f), 14, yaw);
        body.Turn(Bone.Spine, 12);
        body.Turn(Bone.Chest, 8 - breath);
        body.Turn(Bone.Head, -28 + breath * 2);
        body.Foot(0, new(0.05f, 0.06f, -0.28f), 40, 8);
        body.Foot(3, new(-0.05f, 0, 0.2f), yaw: -6);
        hold.Place(body, 0);
    }

    /// <summary>A low dive to the side that ends behind the cover.</summary>
    public static void Dive(Stance body, Hold hold, float time, int side)
    {
        float low = MathF.Sin(time * MathF.PI), down = Ease(MathF.Min(time * 2, 1));
        body.Hips(new(side * 0.1f * low, -0.42f * down - 0.08f * low, 0), 14 * down + 10 * low, side * 24 * low, -side * 34 * low);
        body.Turn(Bone.Spine, 12 * down + 8 * low, 0, -side * 8 * low);
        body.Turn(Bone.Chest, 8 * down + 8 * low);
        body.Turn(Bone.Head, -28 * down, 0, side * 26 * low);
        body.Foot(0, new(0.05f + 0.3f * low * side, 0.06f * down + (side > 0 ? 0.1f * low : 0), -0.28f * down), 40 * down, 8);
        body.Foot(3, new(-0.05f + 0.3f * low * side, side < 0 ? 0.1f * low : 0, 0.2f * down), 0, -6);
        hold.Place(body, 0);
    }

    public static void Wait(Stance body, Hold hold, float time)
    {
        Stand(body, hold, time);
        body.Turn(Bone.Head, 2, 26 * Wave(time) * MathF.Abs(Wave(time)));
    }

    public static void Wrestle(Stance body, float time)
    {
        float push = Wave(time), shake = Wave(time * 3);
        body.Hips(new(0.02f * shake, -0.1f, -0.08f + 0.05f * push), -8 + 5 * push, 5 * shake);
        body.Turn(Bone.Spine, -6);
        body.Turn(Bone.Chest, -6 + 6 * push, 6 * shake);
        body.Turn(Bone.Head, -14, 10 * shake);
        body.Foot(0, new(0.04f, 0, -0.3f), 18, 16);
        body.Foot(3, new(-0.04f, 0, 0.14f));
        body.Hand(0, new(0.18f, 1.38f, 0.27f + 0.11f * push), Angles.ToRotation(-50, -20));
        body.Hand(3, new(-0.18f, 1.26f, 0.27f - 0.11f * push), Angles.ToRotation(-50, 20));
    }

    public static void Reel(Stance body, Hold hold, float time)
    {
        float sway = Wave(time), nod = Wave(time * 2);
        body.Hips(new(0.05f * sway, -0.07f, 0), 4, 4 * sway, -5 * sway);
        body.Turn(Bone.Spine, 8, 0, 6 * sway);
        body.Turn(Bone.Chest, 10, 0, 5 * sway);
        body.Turn(Bone.Head, 16 + 5 * nod, 12 * sway, 8 * sway);
        body.Foot(0, new(0.06f, 0, -0.05f), yaw: 14);
        body.Foot(3, new(-0.06f, 0, 0.05f), yaw: -14);
        hold.Place(body, 0);
    }

    public static void Flee(Stance body, float time)
    {
        // The game moves an escaping hero by one metre a second, away from what it looks at.
        Walking.Stride(body, new Gait(1, -Vector2.UnitY) { Lift = 0.16f, Standing = 0.5f }, time);
        Walking.SwingArms(body, time, 1, 0.7f);
    }

    public static void Ride(Stance body, float time)
    {
        body.Hips(new(0, 0.02f, -0.12f), 14);
        body.Turn(Bone.Spine, 12);
        body.Turn(Bone.Chest, 8);
        body.Turn(Bone.Head, -26);
        (var sin, var cos) = MathF.SinCos(time * MathF.Tau);
        body.Foot(0, new(-0.02f, 0.3f + 0.17f * cos, 0.12f + 0.17f * sin));
        body.Foot(3, new(0.02f, 0.3f - 0.17f * cos, 0.12f - 0.17f * sin));
        body.Hand(0, new(0.26f, 1.08f, 0.46f), Angles.ToRotation(10, 0));
        body.Hand(3, new(-0.26f, 1.08f, 0.46f), Angles.ToRotation(10, 0));
    }

    public static void Aim(Stance body, Hold hold, float time, IAnimationValues values, Vector3 kick = default, float rise = 0, float lowered = 0)
    {
        float breath = Wave(time), yaw = values.GetFloat("aimDirection") * 90, pitch = values.GetFloat("aimDownAmount") * 45 - rise;
        body.Turn(Bone.Spine, 2 + pitch * 0.15f, yaw * 0.3f + hold.Sideways * 0.4f);
        body.Turn(Bone.Chest, 1 + pitch * 0.25f + 0.6f * breath, yaw * 0.5f + hold.Sideways * 0.6f);
        body.Turn(Bone.Head, 3 + pitch * 0.5f, yaw * 0.2f - hold.Sideways, hold.BothHands ? -5 : 0);
        hold.Place(body, 1, pitch + 0.5f * breath + 48 * lowered, yaw, kick);
    }

    /// <summary>Up to the eye, and a moment of rest there.</summary>
    public static void TakeAim(Stance body, Hold hold, float time, IAnimationValues values) => Aim(body, hold, 0, values, lowered: 1 - Ease(time / 0.7f));

    public static void Shoot(Stance body, Hold hold, float time, IAnimationValues values)
    {
        float kick = MathF.Exp(-time * 7) * MathF.Min(time * 20, 1), variation = 0.7f + 0.6f * values.GetFloat("rangedVariation");
        Aim(body, hold, 0, values, new(0, 0.01f * kick, -0.07f * kick * variation), 7 * kick * variation);
    }

    /// <summary>Back over one shoulder, then across; the next blow comes from the other side.</summary>
    public static void Strike(Stance body, Hold hold, float time, IAnimationValues values)
    {
        float side = values.GetFloat("meleeVariation") > 0.5f ? -1 : 1, low = values.GetBool("attackCrawling") ? 1 : 0;
        float back = Ease(time / 0.3f), through = Ease((time - 0.3f) / 0.22f), home = Ease((time - 0.62f) / 0.38f);
        var swing = (back - 2 * through + home) * side;
        body.Turn(Bone.Spine, 4 + (10 + 22 * low) * through * (1 - home), 16 * swing);
        body.Turn(Bone.Chest, (14 + 20 * low) * through * (1 - home), 26 * swing);
        body.Turn(Bone.Head, -6 * through, -34 * swing);
        var place = new Vector3(
            0.1f + 0.16f * swing, 1.24f + 0.26f * back * (1 - through) - (0.2f + 0.4f * low) * through * (1 - home),
            0.3f + 0.18f * through * (1 - home));
        var turn = Angles.ToRotation(-75 + 95 * through * (1 - home), 20 * swing, 30 * swing);
        body.Hand(0, place, turn);
        body.Hand(3, place + Vector3.Transform(hold.Support, turn), turn);
    }

    public static void Sweep(Stance body, Hold hold, float time)
    {
        var angle = 150 * Ease(time / 0.25f) * 0.5f - 190 * Ease((time - 0.25f) / 0.3f) + 115 * Ease((time - 0.65f) / 0.35f);
        body.Turn(Bone.Spine, 8, angle * 0.25f);
        body.Turn(Bone.Chest, 6, angle * 0.35f);
        body.Turn(Bone.Head, 0, angle * -0.3f);
        var turn = Angles.ToRotation(0, angle);
        var place = new Vector3(0, 1.2f, 0) + Vector3.Transform(new(0.04f, 0, 0.42f), Angles.ToRotation(0, angle * 0.7f));
        body.Hand(0, place, turn);
        body.Hand(3, place + Vector3.Transform(hold.Support, turn), turn);
    }

    public static void Flinch(Stance body, float time, IAnimationValues values)
    {
        var hit = MathF.Exp(-time * 4);
        body.Turn(Bone.Spine, -10 * hit, 6 * hit);
        body.Turn(Bone.Chest, -16 * hit, 10 * hit);
        body.Turn(Bone.Head, 18 * hit, -12 * hit);
    }

    public static void LookAround(Stance body, Hold hold, float time)
    {
        Stand(body, hold, 0);
        var look = MathF.Sin(time * MathF.PI) * MathF.Sin(time * MathF.PI * 3);
        body.Turn(Bone.Chest, -2, 12 * look);
        body.Turn(Bone.Head, -3, 34 * look);
        hold.Place(body, 0);
    }

    public static void CheckWeapon(Stance body, Hold hold, float time)
    {
        var raised = Ease(MathF.Sin(time * MathF.PI) * 1.6f);
        Stand(body, hold, 0);
        body.Turn(Bone.Head, 14 * raised, -12 * raised);
        hold.Place(body, 0.35f * raised);
    }

    /// <summary>The one of <see cref="Photos"/> that needs both hands free.</summary>
    public const int EmptyHanded = 5;

    /// <summary>The one that fires now and then.</summary>
    public const int Aiming = 1;

    /// <summary>Seven ways to stand for a picture.</summary>
    public static readonly Action<Stance, Hold, float>[] Photos =
    [
        Stand,
        static (body, hold, time) =>
        {
            Stand(body, hold, time);
            body.Turn(Bone.Chest, -4, hold.Sideways);
            body.Turn(Bone.Head, 0, -hold.Sideways);
            hold.Place(body, 1);
        },
        static (body, hold, time) => Kneel(body, hold, time),
        static (body, hold, time) =>
        {
            // A salute.
            Stand(body, hold, time);
            body.Hand(3, new(-0.2f, 1.72f, 0.24f), Angles.ToRotation(-80, 0));
        },
        static (body, hold, time) =>
        {
            Stand(body, hold, time);
            body.Turn(Bone.Head, -12, 14, 6);
            body.Hand(3, new(-0.24f, 1, 0.02f), Angles.ToRotation(0, 90));
        },
        static (body, hold, time) =>
        {
            Stand(body, hold, time);
            var wave = Wave(time * 4);
            body.Turn(Bone.Head, -8, -8, 4 * wave);
            // A jar of pickles, and one for whoever looks.
            body.Hand(0, new(0.2f, 1.16f, 0.3f), Quaternion.Identity);
            body.Hand(3, new(-0.2f - 0.04f * wave, 1.42f, 0.42f), Angles.ToRotation(-20, 0, 10 * wave));
        },
        static (body, hold, time) =>
        {
            Stand(body, hold, time);
            body.Hips(new(0, -0.06f, 0), yaw: 50);
            body.Turn(Bone.Head, 0, -48);
            body.Foot(0, new(0.06f, 0, -0.12f), yaw: 62);
            body.Foot(3, new(-0.02f, 0, 0.14f), yaw: 40);
            hold.Place(body, 0);
        },
    ];
}
