using System.Numerics;
using Ashmere.Content.Shapes;
using Korvane.Engine;

namespace Ashmere.Content.Figures;

/// <summary>The dead: drowned skin, peat-brown rags, leaning ahead with arms out and two yellow eyes that glow at any distance.</summary>
public static class RotlingMesh
{
    /// <summary>How far ahead of the hips the shoulders hang.</summary>
    public const float Lean = 0.16f;

    public static Skeleton SkeletonOf(RotlingLook look)
    {
        (float w, float h) = (look.Width, look.Height);
        var skeleton = new Skeleton
        {
            [Bone.Hips] = new(0, 0.9f * h, 0),
            [Bone.Spine] = new(0, 1.02f * h, 0.02f),
            [Bone.Chest] = new(0, 1.16f * h, 0.07f),
            [Bone.Neck] = new(0, 1.43f * h, Lean + 0.01f),
            [Bone.Head] = new(0, 1.5f * h, Lean + 0.03f),
        };
        skeleton.Mirror(Bone.RightArm, new(0.195f * w, 1.37f * h, Lean));
        skeleton.Mirror(Bone.RightForearm, new(0.27f * w, 1.14f * h, Lean + 0.17f * look.Reach));
        skeleton.Mirror(Bone.RightHand, new(0.21f * w, 1.08f * h, Lean + 0.44f * look.Reach));
        skeleton.Mirror(Bone.RightThigh, new(0.085f * w, 0.87f * h, 0));
        skeleton.Mirror(Bone.RightShin, new(0.1f * w, 0.47f * h, 0.04f));
        skeleton.Mirror(Bone.RightFoot, new(0.11f * w, 0.07f, -0.02f));
        return skeleton;
    }

    public static MeshBuilder Build(RotlingLook look, Skeleton skeleton, bool coarse = false)
    {
        var mesh = new MeshBuilder { Coarse = coarse };
        AddTorso(mesh, look);
        foreach (byte side in Skeleton.Sides)
        {
            AddLeg(mesh, look, skeleton, side);
            AddArm(mesh, look, skeleton, side);
        }

        mesh.Joint = PersonMesh.On(Bone.Head);
        MeshBuilder head = mesh.Part();
        AddHead(head, look);
        mesh.Add(head, new(0, 1.575f * look.Height, Lean + 0.055f), pitch: 7, scale: look.HeadSize);
        mesh.Joint = PersonMesh.On(Bone.Chest);
        look.Growth?.Invoke(mesh, look);
        return mesh;
    }

    /// <summary>The top of the head, from the head's own joint.</summary>
    public static Vector3 Crown(RotlingLook look, Skeleton skeleton) =>
        new Vector3(0, 1.575f * look.Height + (look.Hooded ? 0.2f : 0.14f) * look.HeadSize, Lean + 0.06f) - skeleton[Bone.Head];

    private static void AddTorso(MeshBuilder mesh, RotlingLook look)
    {
        (float w, float h) = (look.Width, look.Height);
        mesh.Joint = PersonMesh.On(Bone.Chest);
        mesh.Loft(7, look.Cloth,
            new(0.86f * h, 0.15f * w, 0.11f * w) { Ink = look.Cloth.Dark(0.8f), Joint = PersonMesh.On(Bone.Hips) },
            new(0.98f * h, 0.145f * w, 0.105f * w, 0.01f) { Joint = PersonMesh.Between(Bone.Hips, Bone.Spine) },
            new(1.12f * h, 0.15f * w, 0.11f * w, 0.05f) { Joint = PersonMesh.Between(Bone.Spine, Bone.Chest) },
            new(1.3f * h, 0.2f * w, 0.135f * w, Lean * 0.75f),
            new(1.41f * h, 0.17f * w, 0.11f * w, Lean),
            new(1.46f * h, 0.08f * w, 0.07f * w, Lean + 0.02f));
        mesh.Box(new(-0.03f * w, 1.22f * h, Lean * 0.6f + 0.125f * w), new(0.12f * w, 0.1f, 0.03f), look.Skin.Dark(0.6f));
        for (int i = 0; i < 3; i++)
            mesh.Box(new(-0.03f * w, 1.19f * h + 0.032f * i, Lean * 0.6f + 0.142f * w), new(0.12f * w, 0.011f, 0.02f), look.Skin.Light(0.5f));

        mesh.Joint = PersonMesh.On(Bone.Hips);
        for (int i = 0; i < 4; i++)
        {
            float left = (0.05f - 0.09f * i) * w;
            mesh.Sheet(look.Cloth.Dark(0.85f),
                new(left, 0.92f * h, 0.115f * w), new(left + 0.09f * w, 0.92f * h, 0.115f * w), new(left + 0.03f * w, (0.72f + 0.03f * (i * 5 % 3)) * h, 0.13f * w));
        }
    }

    private static void AddLeg(MeshBuilder mesh, RotlingLook look, Skeleton skeleton, byte side)
    {
        (Bone thigh, Bone shin, Bone foot) = (Bone.RightThigh + side, Bone.RightShin + side, Bone.RightFoot + side);
        (Vector3 hip, Vector3 knee, Vector3 ankle) = (skeleton[thigh], skeleton[shin], skeleton[foot]);
        Joint bend = PersonMesh.Between(thigh, shin);
        float w = look.Width;
        if (look.Maimed && side == 0)
        {
            mesh.Tube(6, look.Cloth, new(hip, 0.09f * w) { Joint = PersonMesh.Between(Bone.Hips, thigh) }, new(knee + new Vector3(0, 0.03f, 0), 0.05f) { Joint = bend });
            mesh.Joint = PersonMesh.On(shin);
            mesh.Limb(knee + new Vector3(0, 0.04f, 0), ankle, 0.022f, 0.02f, look.Skin.Light(0.4f), 5);
        }
        else
        {
            mesh.Tube(6, look.Cloth,
                new(hip, 0.088f * w) { Joint = PersonMesh.Between(Bone.Hips, thigh) },
                new(Vector3.Lerp(hip, knee, 0.5f), 0.076f * w) { Joint = PersonMesh.On(thigh) },
                new(knee, 0.061f * w) { Joint = bend, Ink = look.BareShins ? look.Skin : null },
                new(ankle, 0.045f) { Joint = PersonMesh.On(shin) });
        }

        mesh.Joint = PersonMesh.On(foot);
        mesh.Box(ankle + new Vector3(0, -0.02f, 0.06f), new(0.09f, 0.08f, 0.22f), look.Skin.Dark(0.8f));
    }

    private static void AddArm(MeshBuilder mesh, RotlingLook look, Skeleton skeleton, byte side)
    {
        (Bone arm, Bone forearm, Bone hand) = (Bone.RightArm + side, Bone.RightForearm + side, Bone.RightHand + side);
        Vector3 shoulder = skeleton[arm], wrist = skeleton[hand];
        float w = look.Width;
        if (look.Maimed && side != 0)
        {
            mesh.Joint = PersonMesh.On(Bone.Chest);
            mesh.Ball(shoulder, 0.07f, look.Skin.Dark(0.7f));
            mesh.Joint = PersonMesh.On(arm);
            mesh.Limb(shoulder, shoulder + new Vector3(-0.07f, -0.1f, 0.03f), 0.03f, 0.012f, Inks.Bone, 5);
            return;
        }

        Color upper = look.BareArms ? look.Skin : look.Cloth;
        mesh.Joint = PersonMesh.Between(Bone.Chest, arm);
        mesh.Ball(shoulder, new Vector3(0.075f * w, 0.07f, 0.075f * w), look.Cloth);
        mesh.Tube(6, upper,
            new(shoulder, 0.06f * w) { Joint = PersonMesh.On(arm) },
            new(skeleton[forearm], 0.046f * w) { Joint = PersonMesh.Between(arm, forearm), Ink = look.Skin },
            new(wrist, 0.034f * w) { Joint = PersonMesh.On(forearm) });
        mesh.Joint = PersonMesh.On(hand);
        for (int i = -1; i <= 1; i++)
            mesh.Limb(wrist, wrist + new Vector3(i * 0.028f, -0.03f, 0.1f), 0.018f, 0.005f, look.Skin.Dark(0.8f), 4);
    }

    private static void AddHead(MeshBuilder head, RotlingLook look)
    {
        if (look.Hooded)
        {
            head.Loft(
                8, look.Cloth, new(-0.2f, 0.2f, 0.2f, -0.03f), new(-0.06f, 0.16f, 0.16f, -0.02f), new(0.06f, 0.13f, 0.14f, -0.01f),
                new(0.15f, 0.07f, 0.08f, -0.02f), new(0.22f, 0.015f, 0.02f, -0.05f));
            head.Loft(7, look.Skin, new(-0.08f, 0.07f, 0.04f, 0.12f), new(0, 0.085f, 0.05f, 0.115f), new(0.07f, 0.05f, 0.03f, 0.11f));
            head.Box(new(0, -0.045f, 0.165f), new(0.02f, 0.085f, 0.02f), look.Skin);
            return;
        }

        head.Loft(
            7, look.Skin, new(-0.115f, 0.05f, 0.055f, 0.03f), new(-0.06f, 0.082f, 0.09f, 0.012f), new(0.02f, 0.1f, 0.112f),
            new(0.075f, 0.1f, 0.112f, -0.004f), new(0.13f, 0.07f, 0.08f, -0.012f));
        head.Box(new(0, -0.072f, 0.1f), new(0.07f, 0.05f, 0.03f), Color.Hex("#2A1E1C"));
        head.Box(new(0, -0.05f, 0.116f), new(0.06f, 0.012f, 0.012f), Inks.Bone);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            head.Box(new(side * 0.04f, 0.022f, 0.1f), new(0.045f, 0.036f, 0.02f), Color.Hex("#1C2420"));
            head.Glow = 1;
            head.Box(new(side * 0.04f, 0.022f, 0.112f), new(0.02f, 0.017f, 0.012f), Color.Hex("#E6F36A"));
            head.Glow = 0;
        }

        if (look.Hair)
            head.Loft(7, look.Cloth.Dark(0.62f), new(0.05f, 0.104f, 0.1f, -0.03f), new(0.11f, 0.096f, 0.098f, -0.02f), new(0.155f, 0.05f, 0.055f, -0.02f));
    }
}
