using System.Collections.Concurrent;
using System.Numerics;
using Ashmere.Content.Weapons;
using Ashmere.Model.Content;
using Korvane.Engine;
using static Ashmere.Content.Figures.Motion.Words;

namespace Ashmere.Content.Figures.Motion;

/// <summary>
/// What the player's own hands do with a weapon. The controller's clips hold a rifle; <see cref="Overrides"/> gives those
/// of every other class.
/// </summary>
public static class HandsMotion
{
    private static readonly ConcurrentDictionary<WeaponClass, Dictionary<string, Clip>> s_overrides = [];

    public static readonly AnimatorController Controller = Create();

    public static Dictionary<string, Clip> Overrides(WeaponClass weapon) =>
        s_overrides.GetOrAdd(weapon, static kind => Clips(kind).ToDictionary(clip => clip.Name));

    private static AnimatorController Create()
    {
        Dictionary<string, Clip> clips = Overrides(WeaponClass.Rifle);
        AnimatorTransition fire = To("Fire", 0.03f, "fire"), reload = To("Reload", 0.25f, "reload");
        return new AnimatorController
        {
            Rig = Skeleton.Rig,
            Parameters =
            [
                .. Floats("recoil", "variation", "attackVariation", "charge", "Bolting"), new("verticalAim", Start: 0.5f), new("LeftHandIKStrength", Start: 1),
                .. Bools("intro", "reload", "charging"), .. Triggers("fire"),
            ],
            Layers =
            [
                new AnimatorLayer("Base",
                    new AnimatorState("Hold", clips["Hold"]) { Transitions = [fire, reload, To("Intro", 0, "intro")] },
                    new AnimatorState("Fire", clips["Fire"]) { Transitions = [fire, reload, After(0.7f, "Hold", 0.12f)] },
                    new AnimatorState("Reload", clips["Reload"])
                    {
                        // While the other hand works, nothing pulls it back to its place.
                        Entered = static animator => animator.SetFloat("LeftHandIKStrength", 0),
                        Exited = static animator => animator.SetFloat("LeftHandIKStrength", 1),
                        Transitions = [To("Hold", 0.3f, Off("reload"))],
                    },
                    new AnimatorState("Intro", clips["Intro"]) { Transitions = [fire, To("Hold", 0.25f, Off("intro"))] }),
            ],
        };
    }

    private static Clip[] Clips(WeaponClass weapon)
    {
        Grip grip = Grip.Of(weapon);
        bool gun = weapon is not (WeaponClass.Melee or WeaponClass.Throwable or WeaponClass.Bow);
        Movement fire = weapon switch
        {
            WeaponClass.Melee => (body, time, values) => Swing(body, grip, time, values),
            WeaponClass.Throwable => (body, time, values) => Throw(body, grip, time, values),
            _ => (body, time, values) => Kick(body, grip, time, values),
        };
        return
        [
            Loop("Hold", 3.4f, (body, time, values) => Rest(body, grip, time, values)).Clip!,
            Once("Fire", weapon is WeaponClass.Melee or WeaponClass.Throwable ? 0.5f : 0.28f, fire).Clip!,
            new("Reload", 0.9f, (pose, time, values) => Reload(new Stance(pose), grip, time, values), loops: true)
            {
                Events = gun ? [new(0.12f, "OnMagazineOut"), new(0.72f, "OnSlideRack")] : [],
            },
            Once("Intro", 1.3f, (body, time, values) => Draw(body, grip, time, values), [new(0.95f, "OnCombatIntro"), new(0.98f, "ToggleIntro")], []).Clip!,
        ];
    }

    private static void Rest(Stance body, Grip grip, float time, IAnimationValues values)
    {
        float breath = Wave(time), wander = values.GetFloat("variation") - 0.5f, recoil = values.GetFloat("recoil");
        grip.Place(body, values, new(0.012f * wander, 0.004f * breath - 0.01f * recoil, -0.05f * recoil), new(0.5f * breath - 5 * recoil, 3 * wander, 2 * wander));
    }

    private static void Kick(Stance body, Grip grip, float time, IAnimationValues values)
    {
        float kick = MathF.Exp(-time * 5) * MathF.Min(time * 25, 1), aside = values.GetFloat("attackVariation") - 0.5f;
        grip.Place(body, values, new(0.01f * aside * kick, 0.02f * kick, -0.12f * kick), new(-11 * kick, 5 * aside * kick, 6 * aside * kick));
    }

    private static void Reload(Stance body, Grip grip, float time, IAnimationValues values)
    {
        float work = MathF.Sin(time * MathF.PI), down = MathF.Sin(Math.Clamp(time * 1.6f, 0, 1) * MathF.PI);
        grip.Place(
            body, values, new(-0.03f, -0.05f + 0.01f * work, -0.04f), new(-14 + 3 * work, 12, 24),
            new Vector3(0.02f, -0.1f - 0.24f * down, -0.16f * work) * grip.Work);
    }

    private static void Draw(Stance body, Grip grip, float time, IAnimationValues values)
    {
        float left = 1 - Ease(time / 0.7f);
        grip.Place(body, values, new(0.08f * left, -0.4f * left, -0.1f * left), new(40 * left, -30 * left, 20 * left));
    }

    private static void Swing(Stance body, Grip grip, float time, IAnimationValues values)
    {
        float side = values.GetFloat("attackVariation") > 0.5f ? -1 : 1, back = Ease(time / 0.25f), through = Ease((time - 0.25f) / 0.25f), home = Ease((time - 0.6f) / 0.4f);
        float swing = (back - 2 * through + home) * side, ahead = through * (1 - home);
        grip.Place(
            body, values, new(0.2f * swing - 0.12f * ahead, 0.12f * back * (1 - through), 0.12f * ahead),
            new(-40 * back * (1 - through) + 62 * ahead, 55 * swing, 35 * swing));
    }

    private static void Throw(Stance body, Grip grip, float time, IAnimationValues values)
    {
        float back = Ease(time / 0.35f), ahead = Ease((time - 0.35f) / 0.2f), home = Ease((time - 0.65f) / 0.35f);
        grip.Place(
            body, values, new Vector3(0.06f, 0.24f, -0.3f) * back * (1 - ahead) + new Vector3(-0.1f, 0.2f, 0.2f) * ahead * (1 - home),
            new(-60 * back * (1 - ahead) + 50 * ahead * (1 - home), 0, 0));
    }

    /// <summary>Where a class of weapon is held before the eye.</summary>
    /// <param name="Rest">Of the hand that fires, on the body of a grown person.</param>
    private sealed record Grip(Vector3 Rest, Vector3 Turn, Vector3 Support)
    {
        /// <summary>From where the right and the left forearm come into view.</summary>
        private static readonly Vector3[] s_along = [new(-0.25f, 0.28f, 0.4f), new(0.19f, 0.44f, 0.2f)];

        public bool LeftHanded { get; init; }
        public bool BothHands { get; init; } = true;

        /// <summary>How far the other hand goes to reload.</summary>
        public float Work { get; init; } = 1;

        public static Grip Of(WeaponClass weapon)
        {
            WeaponLook look = WeaponLooks.Of(weapon);
            // Seen from this near, a glove lies beside the wood and not in it.
            Vector3 support = look.Support - look.Grip + (weapon is WeaponClass.Bow or WeaponClass.Pistol ? Vector3.Zero : new Vector3(-0.03f, -0.04f, -0.07f));
            return weapon switch
            {
                WeaponClass.Pistol => new(new(0.07f, 1.33f, 0.34f), new(-4, -7, 0), support) { Work = 0.6f },
                WeaponClass.SMG => new(new(0.14f, 1.26f, 0.28f), new(-6, -9, 3), support),
                WeaponClass.Bow => new(new(-0.12f, 1.28f, 0.58f), new(-3, 3, -30), support) { LeftHanded = true, Work = 0.5f },
                WeaponClass.Melee => new(new(0.09f, 1.26f, 0.4f), new(-52, -24, 14), support) { Work = 0 },
                WeaponClass.Throwable => new(new(0.11f, 1.26f, 0.4f), Vector3.Zero, support) { BothHands = false },
                WeaponClass.LMG => new(new(0.15f, 1.22f, 0.26f), new(-7, -10, 3), support),
                _ => new(new(0.16f, 1.21f, 0.25f), new(-7, -10, 3), support),
            };
        }

        /// <param name="other">How far the other hand is away from its place on the weapon.</param>
        public void Place(Stance body, IAnimationValues values, Vector3 shift, Vector3 turn, Vector3 other = default)
        {
            // The hands follow the aim up and down about the eye.
            var eye = new Vector3(-0.06f, 1.62f, -0.42f);
            Quaternion look = Angles.ToRotation((0.5f - values.GetFloat("verticalAim")) * 16, 0);
            Vector3 place = eye + Vector3.Transform(Rest + shift - eye, look);
            Quaternion rotation = look * Angles.ToRotation(Turn + turn);
            byte holding = (byte)(LeftHanded ? 3 : 0), free = (byte)(LeftHanded ? 0 : 3);
            body.Forearm(holding, place, s_along[holding / 3], rotation);
            float drawn = LeftHanded ? -0.2f * values.GetFloat("charge") : 0;
            if (BothHands)
                body.Forearm(free, place + Vector3.Transform(Support + other + new Vector3(0, 0, drawn), rotation), s_along[free / 3], rotation);
            else
                body.Forearm(free, new(-0.4f, 0.6f, 0), s_along[1], Quaternion.Identity);
        }
    }
}
