/*
 * Builds two animator controllers, one for bows and one for all other weapons, which WeaponModel
 * puts on the weapon. Both go through Create and share one rig and one graph of states, and differ
 * only in their clips. The clips call Slide, Empty or Draw, which write straight into the pose by
 * the bone indices kept here.
 */
using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content.Weapons;

/// <summary>What moves on the weapon itself: the slide with each shot, the magazine while reloading, arrow and string with the draw.</summary>
public static class WeaponMotion
{
    /// <summary>
    /// These names must match the objects WeaponModel creates. The field also has to stay above the
    /// indices and controllers, which read it as they are initialised.
    /// </summary>
    private static readonly Rig s_rig = new("Slide", "Magazine", "StringTop", "StringFoot");
    private static readonly int s_slide = s_rig["Slide"], s_magazine = s_rig["Magazine"], s_top = s_rig["StringTop"], s_foot = s_rig["StringFoot"];

    /// <summary>
    /// The root makes the kick quick and the return slow: the sine is 0 at time 0, peaks at 0.25
    /// and is 0 again at 1.
    /// </summary>
    public static readonly AnimatorController Gun = Create(
        new Clip("Rest", 1, static (pose, time, values) => { }, loops: true),
        new Clip("Fire", 0.16f, static (pose, time, values) => Slide(pose, MathF.Sin(MathF.Sqrt(time) * MathF.PI))),
        new Clip("Reload", 0.5f, static (pose, time, values) => Empty(pose, time)));

    /// <summary>
    /// After a shot the string swings and settles: charge starts at -0.5, which puts the nock at z
    /// -0.12, ahead of its rest at -0.22, and the swing then dies away.
    /// </summary>
    public static readonly AnimatorController Bow = Create(
        new Clip("Rest", 1, static (pose, time, values) => Draw(pose, values.GetFloat("charge")), loops: true),
        new Clip("Fire", 0.3f, static (pose, time, values) => Draw(pose, -0.5f * MathF.Exp(-time * 4) * MathF.Cos(time * 30))),
        new Clip("Reload", 0.5f, static (pose, time, values) => Draw(pose, 0)));

    /// <summary>
    /// A new shot can restart Fire only from 0.3 of the clip. Fire doesn't look at reload, so a
    /// reload begins by way of Rest.
    /// </summary>
    private static AnimatorController Create(Clip rest, Clip fire, Clip reload) => new()
    {
        Rig = s_rig,
        Parameters =
        [
            new("charge"), new("reload", AnimatorParameterKind.Bool), new("inCombat", AnimatorParameterKind.Bool),
            .. new[] { "fire", "onDraw", "onRelease", "onAttack", "slideRack", "slideBack", "magazineOut", "collapseStock", "extendStock" }.Select(n => new AnimatorParameter(n, AnimatorParameterKind.Trigger)),
        ],
        Layers =
        [
            new AnimatorLayer("Base",
                new AnimatorState("Rest", rest)
                {
                    Transitions =
                    [
                        new("Fire", "fire") { Seconds = 0 }, new("Fire", "onRelease") { Seconds = 0 }, new("Fire", "slideRack") { Seconds = 0 },
                        new("Fire", "slideBack") { Seconds = 0 }, new("Reload", "reload") { Seconds = 0.05f }
                    ],
                },
                new AnimatorState("Fire", fire) { Transitions = [new("Fire", "fire") { Seconds = 0, ExitTime = 0.3f }, new("Rest") { ExitTime = 1, Seconds = 0 }] },
                new AnimatorState("Reload", reload) { Transitions =
                [
                    new("Fire", "slideRack") { Seconds = 0.05f }, new("Rest", new AnimatorCondition("reload", Comparison.IsOff)) { Seconds = 0.15f }
                ] }),
        ],
    };

    private static void Slide(Pose pose, float back) => pose[s_slide].Position = new Vector3(0, 0, -0.05f * back);

    private static void Empty(Pose pose, float time)
    {
        // The slide is fully back from time 0.25 on, while the magazine falls ever faster, to y
        // -0.5 at time 1.
        Slide(pose, MathF.Min(time * 4, 1));
        pose[s_magazine].Position = new Vector3(0, -0.5f * time * time, -0.04f * time);
    }

    /// <summary>The two halves of the string run from the tips of the bow to the end of the arrow.</summary>
    private static void Draw(Pose pose, float charge)
    {
        Vector3 nock = new(0, 0, -0.22f - 0.2f * charge);
        pose[s_magazine].Position = new Vector3(0, 0, -0.2f * charge);
        foreach (int half in (ReadOnlySpan<int>)[s_top, s_foot])
        {
            // The string mesh is one long, so its scale along z is the distance itself: about
            // 0.631 at charge 0 and 0.698 at charge 1.
            Vector3 way = nock - pose[half].Position;
            pose[half].Rotation = Angles.Look(way);
            pose[half].Scale = new Vector3(1, 1, way.Length());
        }
    }
}
