namespace Ashmere.Content;

using System.Collections;
using Ashmere.Content.Effects;
using ObjectPool;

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
        while (true)
        {
            for (var i = 0; i < s_effects.Length; i++)
            {
                var place = i < 10 ? new Vector3((i % 4 - 1.5f) * 1.1f, 0.4f + i / 4 * 0.95f, 0) : new Vector3(i == 10 ? -2.5f : 2.5f, 0.05f, 7);
                PoolManager.PooledInstantiate(s_effects[i], place, Angles.ToRotation(0, 90), Activation.TemplateState);
            }

            yield return Wait.Seconds(2);
        }
    }
}
