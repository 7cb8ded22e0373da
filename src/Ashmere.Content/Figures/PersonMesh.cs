namespace Ashmere.Content.Figures;

/// <summary>The living: 1.8 m tall, six heads, upright, in a clean coat.</summary>
public static class PersonMesh
{
    public static Skeleton SkeletonOf(PersonLook look)
    {
        var b = look.Bulk;
        var skeleton = new Skeleton
        {
            [Bone.Hips] = new(0, 0.93f, 0),
            [Bone.Spine] = new(0, 1.05f, 0),
            [Bone.Chest] = new(0, 1.2f, 0),
            [Bone.Neck] = new(0, 1.48f, -0.01f),
            [Bone.Head] = new(0, 1.55f, 0),
        };
        skeleton.Mirror(Bone.RightArm, new(0.205f * b, 1.405f, 0));
        skeleton.Mirror(Bone.RightForearm, new(0.275f * b, 1.135f, -0.02f));
        skeleton.Mirror(Bone.RightHand, new(0.29f * b, 0.88f, 0.03f));
        skeleton.Mirror(Bone.RightThigh, new(0.09f * b, 0.9f, 0));
        skeleton.Mirror(Bone.RightShin, new(0.115f * b, 0.5f, 0.02f));
        skeleton.Mirror(Bone.RightFoot, new(0.13f * b, 0.09f, -0.02f));
        return skeleton;
    }

    public static MeshBuilder Build(PersonLook look, Skeleton skeleton, bool coarse = false)
    {
        var mesh = new MeshBuilder { Coarse = coarse };
        AddTorso(mesh, look);
        foreach (var side in Skeleton.Sides)
        {
            AddLeg(mesh, look, skeleton, side);
            AddArm(mesh, look, skeleton, side);
        }

        AddHead(mesh, look);
        return mesh;
    }

    public static Joint On(Bone bone) => Joint.Only((byte)bone);
    public static Joint Between(Bone bone, Bone second, float share = 0.5f) => new((byte)bone, (byte)second, share);

    private static void AddTorso(MeshBuilder mesh, PersonLook look)
    {
        var b = look.Bulk;
        mesh.Joint = On(Bone.Chest);
        mesh.Loft(7, look.Coat,
            new(0.9f, 0.165f * b, 0.12f * b) { Ink = look.Coat.Dark(0.8f), Joint = On(Bone.Hips) },
            new(1, 0.165f * b, 0.118f * b) { Ink = Inks.Ink, Joint = On(Bone.Hips) },
            new(1.035f, 0.155f * b, 0.112f * b) { Joint = Between(Bone.Hips, Bone.Spine) },
            new(1.14f, 0.168f * b, 0.12f * b, 0.004f) { Joint = Between(Bone.Spine, Bone.Chest) },
            new(1.32f, 0.205f * b, 0.138f * b, 0.004f),
            new(1.43f, 0.19f * b, 0.115f * b, -0.006f),
            new(1.495f, 0.08f * b, 0.075f * b, -0.01f));
        mesh.Face(Vector3.Zero, look.Shirt, new(-0.05f, 1.47f, 0.08f), new(0.05f, 1.47f, 0.08f), new(0.03f, 1.2f, 0.139f * b), new(-0.03f, 1.2f, 0.139f * b));
        if (look.Strap)
        {
            // Over the chest, which would hide a straight one and leave its ends.
            mesh.Tube(
                4, Inks.Wood, new(new(-0.155f * b, 1.43f, 0), 0.02f), new(new(-0.12f * b, 1.4f, 0.1f * b), 0.02f),
                new(new(-0.02f * b, 1.27f, 0.142f * b), 0.02f), new(new(0.13f * b, 1.07f, 0.115f * b), 0.02f));
            mesh.Joint = On(Bone.Hips);
            mesh.Box(new(0.09f * b, 1.02f, 0.125f * b), new(0.08f, 0.09f, 0.05f), Inks.Wood.Dark(0.8f));
            mesh.Box(new(-0.09f * b, 1.02f, 0.12f * b), new(0.07f, 0.08f, 0.05f), Inks.Wood.Dark(0.8f));
        }

        mesh.Joint = On(Bone.Hips);
        mesh.Box(new(0, 1.018f, 0.118f * b), new(0.05f, 0.04f, 0.02f), Inks.Brass);
        mesh.Joint = On(Bone.Chest);
        if (look.Pack is { } pack)
        {
            mesh.Box(new(0, 1.27f, -0.2f), new(0.32f, 0.4f, 0.16f), pack);
            mesh.Box(new(0, 1.5f, -0.2f), new(0.36f, 0.11f, 0.12f), pack.Dark(0.75f));
        }

        if (look.Scarf is { } scarf)
        {
            mesh.Loft(7, scarf, new(1.43f, 0.135f, 0.13f, 0.012f), new(1.5f, 0.115f, 0.12f, 0.014f), new(1.545f, 0.09f, 0.1f, 0.01f));
            mesh.Box(new(-0.07f, 1.36f, 0.15f * b), new(0.07f, 0.18f, 0.025f), scarf.Dark(0.85f));
        }
    }

    private static void AddLeg(MeshBuilder mesh, PersonLook look, Skeleton skeleton, byte side)
    {
        (var thigh, var shin, var foot) = (Bone.RightThigh + side, Bone.RightShin + side, Bone.RightFoot + side);
        (var hip, var knee, var ankle) = (skeleton[thigh] + new Vector3(0, 0.04f, 0), skeleton[shin], skeleton[foot]);
        var b = look.Bulk;
        mesh.Tube(7, look.Legs,
            new(hip, 0.094f * b) { Joint = Between(Bone.Hips, thigh) },
            new(Vector3.Lerp(hip, knee, 0.45f), 0.088f * b) { Joint = On(thigh) },
            new(knee, 0.071f * b) { Joint = Between(thigh, shin) },
            new(ankle, 0.055f) { Joint = On(shin) });
        mesh.Joint = On(shin);
        mesh.Box(knee + new Vector3(0, -0.03f, 0.05f), new(0.11f, 0.12f, 0.05f), look.Legs.Dark(0.75f));
        mesh.Limb(ankle + new Vector3(0, 0.03f, 0), ankle + new Vector3(0, 0.17f, 0), 0.07f, 0.075f, look.Boots, 7);
        mesh.Joint = On(foot);
        mesh.Box(ankle + new Vector3(0, -0.03f, 0.045f), new(0.115f, 0.12f, 0.27f), look.Boots);
    }

    private static void AddArm(MeshBuilder mesh, PersonLook look, Skeleton skeleton, byte side)
    {
        (var arm, var forearm, var hand) = (Bone.RightArm + side, Bone.RightForearm + side, Bone.RightHand + side);
        mesh.Joint = Between(Bone.Chest, arm);
        mesh.Ball(skeleton[arm], new Vector3(0.078f, 0.075f, 0.078f), look.Coat);
        mesh.Tube(7, look.Coat,
            new(skeleton[arm], 0.068f) { Joint = On(arm) },
            new(skeleton[forearm], 0.057f) { Joint = Between(arm, forearm), Ink = look.Sleeves },
            new(skeleton[hand], 0.043f) { Joint = On(forearm) });
        mesh.Joint = On(hand);
        // Half closed, as it is most of the time: a palm, bent fingers and a thumb.
        (var wrist, var skin) = (skeleton[hand], look.Gloves ?? look.Skin);
        mesh.Hull(6, skin,
            new(wrist + new Vector3(0, 0.035f, 0), Vector3.UnitX * 0.034f, Vector3.UnitZ * 0.036f),
            new(wrist + new Vector3(0, -0.005f, 0.002f), Vector3.UnitX * 0.036f, Vector3.UnitZ * 0.052f),
            new(wrist + new Vector3(0, -0.045f, 0.004f), Vector3.UnitX * 0.034f, Vector3.UnitZ * 0.05f) { Ink = skin.Dark(0.9f) },
            new(wrist + new Vector3(0, -0.085f, 0.01f), Vector3.UnitX * 0.022f, Vector3.UnitZ * 0.038f));
        mesh.Limb(wrist + new Vector3(0, 0.01f, 0.045f), wrist + new Vector3(0, -0.05f, 0.068f), 0.018f, 0.013f, skin, 5);
    }

    private static void AddHead(MeshBuilder mesh, PersonLook look)
    {
        var skin = look.Skin;
        mesh.Joint = On(Bone.Head);
        mesh.Loft(7, skin.Dark(0.88f),
            new(1.48f, 0.062f, 0.062f, -0.01f) { Joint = On(Bone.Neck) },
            new(1.565f, 0.06f, 0.06f, -0.005f));
        mesh.Loft(8, skin,
            new(1.545f, 0.05f, 0.062f, 0.022f),
            new(1.59f, 0.088f, 0.1f, 0.006f),
            new(1.665f, 0.106f, 0.12f),
            new(1.73f, 0.108f, 0.122f),
            new(1.8f, 0.09f, 0.104f, -0.006f),
            new(1.835f, 0.05f, 0.06f, -0.01f));
        const float Front = 0.113f;
        Vector3 middle = new(0, 1.67f, 0), brow = new(0, 1.705f, Front), tip = new(0, 1.642f, Front + 0.036f);
        Vector3 right = new(0.02f, 1.645f, Front - 0.004f), left = right with { X = -0.02f };
        mesh.Face(middle, skin.Light(0.12f), brow, right, tip);
        mesh.Face(middle, skin.Dark(0.84f), brow, tip, left);
        mesh.Face(middle, skin.Dark(0.7f), right, left, tip);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            AddFeature(0.028f, 0.056f, 1.684f, new(0.003f, 0.008f), Color.Hex("#1B1714"));
            AddFeature(0.024f, 0.064f, 1.71f, new(0.006f, 0.0055f), look.Hair.Dark(0.9f));
            mesh.Box(new(side * 0.106f, 1.672f, -0.006f), new(0.018f, 0.05f, 0.034f), skin.Dark(0.9f));

            // Eyes and brows go with the face round to the temple: from the side, nothing stands off it.
            void AddFeature(float from, float to, float height, Vector2 half, Color ink)
            {
                const float Edge = 0.041f;
                if (!mesh.Coarse)
                    mesh.Hull(4, ink, At(from), At(Edge), At(to));

                Slice At(float x) => new(new(side * x, height, Front - MathF.Max(x - Edge, 0) * 1.12f), Vector3.UnitZ * half.X, Vector3.UnitY * half.Y) { Square = 0 };
            }
        }

        mesh.Box(new(0, 1.598f, Front - 0.012f), new(0.05f, 0.009f, 0.012f), skin.Dark(0.55f));
        if (look.Beard is { } beard)
            mesh.Loft(8, beard, new(1.525f, 0.04f, 0.05f, 0.034f), new(1.57f, 0.09f, 0.1f, 0.018f), new(1.625f, 0.106f, 0.104f, 0.006f));
        look.HairStyle?.Invoke(mesh, look.Hair);
        look.Hat?.Invoke(mesh, look.HatInk);
    }
}
