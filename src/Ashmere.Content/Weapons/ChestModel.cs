using Ashmere.Model.Content;
using Ashmere.UX.Popup;
using Korvane.Engine;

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
            float shake = MathF.Sin(time * MathF.PI) * MathF.Sin(time * MathF.Tau * 4);
            pose[0].Rotation = Angles.ToRotation(0, 2 * shake, 3 * shake);
            Lift(pose, 7 * MathF.Abs(shake));
        }),
    ];

    public static SceneObject Create(Color ink)
    {
        // The clips turn the chest within its own place, so that whoever puts it up may turn the whole.
        var chest = new SceneObject("Chest");
        var body = new SceneObject("ChestBody");
        chest.AddChild(body);
        body.Add(new MeshView { Mesh = ChestLook.Body(ink).ToMesh("ChestBody") });
        body.AddChild(new SceneObject("Lid") { Transform = { LocalPosition = ChestLook.Hinge } }).Add(new MeshView { Mesh = ChestLook.Lid(ink).ToMesh("ChestLid") });
        body.Add(new ClipPlayer { Rig = s_rig, Clips = [.. s_clips], Unscaled = true });
        chest.Add(new GachaPackCustomizer { Paint = Paint });
        return chest;
    }

    private static void Paint(SceneObject chest, ChestCustomization paint)
    {
        (Color wood, Color bands) = (Color.Hex(paint.MainColor), Color.Hex(paint.PatternColor));
        chest.Find("ChestBody")!.Get<MeshView>()!.Mesh =
            ChestLook.Body(wood, Color.Hex(paint.SecondaryColor), bands, Color.Hex(paint.EmblemColor), Color.Hex(paint.LightTint)).ToMesh("ChestBody");
        chest.Find("Lid")!.Get<MeshView>()!.Mesh = ChestLook.Lid(wood, bands).ToMesh("ChestLid");
    }

    private static void Lift(Pose pose, float degrees) => pose[s_lid].Rotation = Angles.ToRotation(-degrees, 0);
}
