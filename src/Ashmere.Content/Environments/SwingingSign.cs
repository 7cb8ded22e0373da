namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using Ashmere.Content.Figures.Motion;
using Ashmere.Model.Combat;

/// <summary>A board on two hooks, which says that the bathing beach is this way. Shots make it swing.</summary>
internal static class SwingingSign
{
    private const string Hit = "hit", Reset = "reset";

    private static readonly AnimatorController s_motion = new()
    {
        Rig = Rig.Self,
        Parameters = [.. Words.Triggers(Hit, Reset)],
        Layers =
        [
            new AnimatorLayer("Base",
                Words.Nothing("Hang", Words.To("Swing", 0, Hit)),
                new AnimatorState("Swing", new Clip("Swing", 2.4f, Swing))
                {
                    Transitions = [Words.To("Hang", 0.1f, Reset), Words.To("Swing", 0.08f, Hit), Words.After(0.95f, "Hang", 0.1f)]
                }),
        ],
    };

    /// <summary>Its hooks are the origin; it looks back to the player.</summary>
    public static SceneObject Create()
    {
        var mesh = new MeshBuilder { Grain = 0.03f };
        mesh.Box(new(0, -0.24f, 0), new(0.74f, 0.36f, 0.03f), Inks.Bone);
        mesh.Box(new(0, -0.355f, -0.018f), new(0.74f, 0.05f, 0.01f), Inks.Mere);
        mesh.Sheet(Inks.Ember, new(-0.24f, -0.3f, -0.02f), new(-0.24f, -0.2f, -0.02f), new(0.1f, -0.2f, -0.02f), new(0.1f, -0.3f, -0.02f));
        mesh.Sheet(Inks.Ember, new(0.08f, -0.34f, -0.02f), new(0.08f, -0.16f, -0.02f), new(0.28f, -0.25f, -0.02f));
        foreach (var x in (ReadOnlySpan<float>)[-0.26f, 0.26f])
            mesh.Limb(new(x, -0.07f, 0), new(x, 0.01f, 0), 0.01f, 0.01f, Inks.Gun, 4);

        var sign = mesh.ToObject("Sign");
        sign.Add(new BoxCollider { Center = new Vector3(0, -0.24f, 0), Size = new Vector3(0.74f, 0.36f, 0.05f) });
        sign.Add(new CombatCollider { ColliderType = ColliderType.Prop, HitEffect = HitEffect.Wood });
        var animator = new Animator { Controller = s_motion };
        sign.Add(animator);
        sign.Add(new CombatAnimatedPropView { StateMachine = animator, AnimationTrigger = Hit });
        return sign;
    }

    /// <summary>Away from whoever shot, and back, less and less.</summary>
    private static void Swing(Pose pose, float time, IAnimationValues values) =>
        pose[0].Rotation = Angles.ToRotation(-62 * MathF.Exp(-time * 3.6f) * MathF.Sin(time * 22), 0);
}
