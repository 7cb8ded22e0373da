using System.Collections;
using System.Numerics;
using Ashmere.Content.Effects;
using Ashmere.Content.Environments;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>All effects of fights, again and again.</summary>
public sealed class EffectsScene : DeveloperScene
{
    private static readonly SceneObject[] s_effects =
    [
        FightEffects.MuzzleFlash, FightEffects.Impact, FightEffects.MetalImpact, FightEffects.WoodImpact, FightEffects.GlassImpact, FightEffects.ConcreteImpact,
        FightEffects.MossBurst, FightEffects.DustBurst, FightEffects.LimbBurst, FightEffects.HeadshotFlash, FightEffects.Shockwave, FightEffects.Explosion,
    ];

    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Dusk);
        world.ActiveScene.Add(Street.Build(Daylight.Dusk));
        Stage.Camera(world, new(0, 2.4f, -5), new(0, 1.2f, 2), 56).StartRoutine(Repeat(world));
    }

    private static IEnumerator Repeat(World world)
    {
        var shown = new List<SceneObject>();
        while (true)
        {
            for (int i = 0; i < s_effects.Length; i++)
            {
                // An effect plays from where it wakes, so it takes its place before it joins the scene.
                SceneObject effect = s_effects[i].Copy();
                effect.Transform.LocalPosition = i < 10 ? new Vector3((i % 4 - 1.5f) * 1.1f, 0.4f + i / 4 * 0.95f, 0) : new Vector3(i == 10 ? -2.5f : 2.5f, 0.05f, 7);
                effect.Transform.LocalRotation = Angles.ToRotation(0, 90);
                shown.Add(world.ActiveScene.Add(effect));
            }

            yield return Wait.Seconds(2);
            shown.ForEach(effect => effect.Destroy());
            shown.Clear();
        }
    }
}
