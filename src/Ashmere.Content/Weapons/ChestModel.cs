namespace Ashmere.Content.Weapons;

/// <summary>A chest that plays "Open", "Close" and, while it waits to be tapped, "Shake".</summary>
public static class ChestModel
{
    private static readonly Rig s_rig = new("Lid");
    private static readonly int s_lid = s_rig["Lid"];

    private static readonly Clip[] s_clips =
    [
        // The lid flies up, swings past its rest and settles.
        new("Open", 0.9f, static (pose, time, _) => Lift(pose, 100 * (1 - MathF.Exp(-time * 7) * MathF.Cos(time * 11)))),
        new("Close", 0.35f, static (pose, time, _) => Lift(pose, 100 * (1 - time * time))),
        new("Shake", 0.7f, static (pose, time, _) =>
        {
            var shake = MathF.Sin(time * MathF.PI) * MathF.Sin(time * MathF.Tau * 4);
            pose[0].Rotation = Angles.ToRotation(0, 2 * shake, 3 * shake);
            Lift(pose, 7 * MathF.Abs(shake));
        }),
    ];

    public static SceneObject Create(Color ink, int pips = 0)
    {
        // The clips turn the chest within its own place, so that whoever puts it up may turn the whole.
        var chest = new SceneObject("Chest");
        var body = new SceneObject("ChestBody");
        chest.AddChild(body);
        body.Add(new MeshView { Mesh = ChestLook.Body(ink).ToMesh("ChestBody") });
        body.AddChild(new SceneObject("Lid") { Transform = { LocalPosition = ChestLook.Hinge } }).Add(new MeshView { Mesh = ChestLook.Lid(ink, pips: pips).ToMesh("ChestLid") });
        body.Add(new ClipPlayer { Rig = s_rig, Clips = [.. s_clips], Unscaled = true });
        chest.Add(new GachaPackCustomizer { Paint = (painted, paint) => Paint(painted, paint, pips) });
        return chest;
    }

    private static void Paint(SceneObject chest, ChestCustomization paint, int pips)
    {
        (var wood, var bands, var emblem) = (Color.Hex(paint.MainColor), Color.Hex(paint.PatternColor), Color.Hex(paint.EmblemColor));
        var body = chest.Find("ChestBody")!;
        var sign = PictureOf(paint.EmblemImage);
        body.Get<MeshView>()!.Mesh =
            ChestLook.Body(wood, Color.Hex(paint.SecondaryColor), bands, sign == null ? emblem : null, Color.Hex(paint.LightTint)).ToMesh("ChestBody");
        chest.Find("Lid")!.Get<MeshView>()!.Mesh = ChestLook.Lid(wood, bands, pips).ToMesh("ChestLid");

        var prints = body.EnsureChild("Prints", made => made.Layer = body.Layer).ClearChildren();
        if (sign != null)
            Print(sign, ChestLook.Emblem, 0.34f, emblem);
        if (PictureOf(paint.PatternImage) is not { } pattern)
            return;
        foreach ((var place, var yaw) in ChestLook.Prints)
            Print(pattern, place, 0.2f * (float)paint.PatternScale, bands.WithAlpha((float)paint.PatternIntensity), yaw, (float)paint.PatternAngle);

        void Print(Picture picture, Vector3 place, float size, Color ink, float yaw = 0, float roll = 0)
        {
            var print = new SceneObject("Print") { Layer = body.Layer, Transform = { LocalPosition = place, LocalRotation = Angles.ToRotation(0, yaw, roll) } };
            print.Add(new PictureView { Picture = picture, Size = new(size), Color = ink, CastsShadow = false });
            prints.AddChild(print);
        }
    }

    private static Picture? PictureOf(string? id)
    {
        var sprite = string.IsNullOrEmpty(id) ? null : SpriteDefinitions.Instance.GetSmallIcon(id);
        return sprite?.Icon is { } icon ? TextPicture.Write(icon, 96) : sprite?.Picture;
    }

    private static void Lift(Pose pose, float degrees) => pose[s_lid].Rotation = Angles.ToRotation(-degrees, 0);
}
