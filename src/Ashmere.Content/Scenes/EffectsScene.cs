namespace Ashmere.Content;

using System.Collections;
using Ashmere.Content.Effects;
using Ashmere.Content.Screens;
using Ashmere.Map;
using ObjectPool;

/// <summary>
/// All effects of fights, again and again. On top, what designers can make of them: a lamp breaks into two others, which the
/// pool lends it, a fuse goes dark by itself, and a bell lets sparks fall each time it swings. Mushrooms grow where chance
/// wants them.
/// </summary>
public sealed class EffectsScene : DeveloperScene
{
    private static readonly SceneObject[] s_effects =
    [
        FightEffects.MuzzleFlash, FightEffects.Impact, FightEffects.MetalImpact, FightEffects.WoodImpact, FightEffects.GlassImpact, FightEffects.ConcreteImpact,
        FightEffects.MossBurst, FightEffects.DustBurst, FightEffects.LimbBurst, FightEffects.HeadshotFlash, FightEffects.Shockwave, FightEffects.Explosion,
    ];

    private static readonly Emitter s_sparks = new(Inks.Lantern, Inks.Ember.WithAlpha(0)) { Burst = 14, Size = 0.04f, Speed = 1.6f, Life = 0.6f, Spread = 70, Gravity = 5 };

    private static readonly SceneObject s_lamp = SceneDesign.Node("Lamp", new ParticleSystemInstantiator
    {
        ParticleSystems = [new(FightEffects.Shatter), new(Emitter.Combine("Sparks", s_sparks))], Release = true,
    });

    private static readonly SceneObject s_fuse = SceneDesign.Node("Fuse", new ParticleSystemDestroyer(), Emitter.Combine("Sparks", s_sparks with { Burst = 40, Life = 1.2f }));

    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Dusk);
        world.ActiveScene.Add(Street.Build(Daylight.Dusk));
        world.ActiveScene.Add(Bell());
        GrowMushrooms(world.ActiveScene.Add(new SceneObject("Mushrooms")));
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

            var lamp = PoolManager.PooledInstantiate(s_lamp, new Vector3(-0.7f, 3.2f, 0), Quaternion.Identity, Activation.TemplateState);
            lamp.Get<ParticleSystemInstantiator>()!.ReleaseCallback = effect => PoolManager.RecycleInstance(effect.Owner);
            var fuse = PoolManager.PooledInstantiate(s_fuse, new Vector3(-1.5f, 3.2f, 0), Quaternion.Identity, Activation.TemplateState);
            yield return Wait.Seconds(2);
            PoolManager.RecycleInstance(fuse);
        }
    }

    private static void GrowMushrooms(SceneObject ground)
    {
        var mesh = new MeshBuilder();
        mesh.Limb(Vector3.Zero, new(0, 0.09f, 0), 0.02f, 0.015f, Inks.Bone, 6);
        mesh.Limb(new(0, 0.08f, 0), new(0, 0.13f, 0), 0.07f, 0.01f, Inks.Ember, 8);
        var surface = new MeshBuilder();
        surface.Ground(Inks.Bone, 0, new(-2.4f, -1.4f), new(2.4f, -1.4f), new(2.4f, 0.4f), new(-2.4f, 0.4f));
        var spawner = ground.Add(new PropsSpawner
        {
            Layers =
            [
                new()
                {
                    Name = "Mushrooms", MinimumDistance = 0.4f,
                    Spawnables = [new() { Template = mesh.ToObject("Mushroom"), ScaleMin = 0.6f, ScaleMax = 1.6f, RandomizeRotation = true }]
                }
            ],
        });
        spawner.Spawn(surface.ToMesh("Street"), ground, "Mushrooms");
    }

    private static SceneObject Bell()
    {
        var mesh = new MeshBuilder();
        mesh.Limb(new(0, -0.28f, 0), Vector3.Zero, 0.12f, 0.03f, Inks.Brass, 7);
        var swing = new Clip("Swing", 2, (pose, time, _) => pose[0].Rotation = Angles.ToRotation(0, 0, 30 * MathF.Sin(time * MathF.Tau)), loops: true)
        {
            Events = [new(0.25f, nameof(ParticleBuddy.PlayParticles), "Sparks/Emitter"), new(0.75f, nameof(ParticleBuddy.PlayParticles), "Sparks/Emitter")],
        };
        var bell = SceneDesign.Node(
            "Bell", new MeshView { Mesh = mesh.ToMesh("Bell") }, new ParticleBuddy(), new ClipPlayer { Clips = [swing], PlayOnEnable = swing.Name },
            Emitter.Combine("Sparks", s_sparks));
        bell.Transform.LocalPosition = new Vector3(0.6f, 3.3f, 0);
        return bell;
    }
}
