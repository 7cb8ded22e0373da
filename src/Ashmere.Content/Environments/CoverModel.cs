namespace Ashmere.Content.Environments;

/// <summary>
/// Things that shots wear down. Their animator knows the value "health" from 1 to 0 and the trigger "break"; the less is
/// left, the lower and the more askew they stand.
/// </summary>
public static class CoverModel
{
    private static readonly AnimatorController s_falling = CreateMotion(
        new("Broken", "break") { Seconds = 0.05f }, new("Broken", new AnimatorCondition("health", Comparison.Below, 0.001f)) { Seconds = 0.05f });

    private static readonly AnimatorController s_sinking = CreateMotion();

    /// <summary>It loses its parts stage by stage, and falls at last.</summary>
    public static SceneObject Create(string name, CoverLook look)
    {
        var cover = Create(name, look.Build(0));
        var body = cover.Find("CoverBody")!;
        for (var stage = 1; stage <= CoverLook.Stages.Length; stage++)
            body.AddChild(new SceneObject($"Stage{stage}")).Add(new MeshView { Mesh = look.Build(stage).ToMesh($"{name} {stage}") });
        var whole = look.Whole.ToMesh(name);
        var collider = cover.Get<BoxCollider>()!;
        (collider.Center, collider.Size) = ((whole.Min + whole.Max) / 2, whole.Max - whole.Min);
        return cover;
    }

    /// <param name="name">Its own.</param>
    /// <param name="mesh">As it stands when it is whole.</param>
    /// <param name="falls">Whether it lies down when nothing is left of it, as boards do and cars don't.</param>
    public static SceneObject Create(string name, MeshBuilder mesh, bool falls = true)
    {
        var cover = new SceneObject(name);
        var look = mesh.ToMesh(name);
        cover.AddChild(new SceneObject("CoverBody")).Add(new MeshView { Mesh = look });
        cover.Add(new BoxCollider { Center = (look.Min + look.Max) / 2, Size = look.Max - look.Min });
        cover.Add(new Animator { Controller = falls ? s_falling : s_sinking });
        return cover;
    }

    private static AnimatorController CreateMotion(params AnimatorTransition[] ends) => new()
    {
        Rig = new Rig(["CoverBody", .. CoverLook.Stages.Select((_, i) => $"Stage{i + 1}")]),
        Parameters = [new("health", Start: 1), new("break", AnimatorParameterKind.Trigger)],
        Layers =
        [
            new AnimatorLayer("Base",
                new AnimatorState("Stand", new Clip(
                    "Stand", 1, static (pose, _, values) => Sink(pose, Math.Clamp(values.GetFloat("health"), 0, 1)), loops: true)) { Transitions = ends },
                new AnimatorState("Broken", new Clip("Broken", 0.6f, static (pose, time, values) => Fall(pose, time)))),
        ],
    };

    private static void Sink(Pose pose, float health)
    {
        var damage = 1 - health;
        pose[1].Position = new Vector3(0, -0.18f * damage, 0);
        pose[1].Rotation = Angles.ToRotation(9 * damage, 6 * damage, -5 * damage);
        // It may have lain flat in the last fight.
        pose[1].Scale = Vector3.One;
        Show(pose, health);
    }

    /// <summary>What has broken off is gone.</summary>
    private static void Show(Pose pose, float health)
    {
        for (var i = 0; i < CoverLook.Stages.Length; i++)
            pose[i + 2].Scale = health > CoverLook.Stages[i] ? Vector3.One : Vector3.Zero;
    }

    /// <summary>What is thick comes apart: it lies low enough to be walked over, but not below the ground, where its shadow alone would be seen.</summary>
    private static void Fall(Pose pose, float time)
    {
        var fall = time * time;
        pose[1].Position = new Vector3(0, float.Lerp(-0.18f, 0.06f, fall), 0.2f * fall);
        pose[1].Rotation = Angles.ToRotation(9 + 79 * fall, 6, -5 * (1 - fall));
        pose[1].Scale = new Vector3(1, 1, 1 - 0.7f * fall);
        Show(pose, 0);
    }
}
