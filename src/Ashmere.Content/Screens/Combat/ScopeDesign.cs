namespace Ashmere.Content.Screens;

using Ashmere.Combat;

/// <summary>A brass tube with a glass in it. Its foot stands on what will be hit.</summary>
public static class ScopeDesign
{
    private const float Tube = 752, Glass = 680, Above = 456;
    private const int Pixels = 680;

    private const string Cross =
        "M1.4 12H9.77M14.23 12H22.6M12 22.6V14.23M12 1.4V9.77M4.08 11.43v1.15M6.06 11.71v.57M8.04 11.43v1.15M10.02 11.71v.57M13.98 11.71v.57M15.96 "
            + "11.43v1.15M17.94 11.71v.57M19.92 11.43v1.15";

    private static readonly VectorIcon s_edge = new VectorIcon("scope-edge").Stroke(Cross, 0.42f), s_cross = new VectorIcon("scope-cross").Stroke(Cross, 0.22f);
    private static readonly VectorIcon s_foot = new VectorIcon("scope-foot").Fill("M0 0H24L12 15Z");

    public static SceneObject Scope { get; } = Create();

    private static SceneObject Create()
    {
        var picture = Korvane.Engine.Picture.ForCamera(Pixels, Pixels);
        var scope = new SceneObject("Scope");
        // Neither the own hands nor what hangs over heads.
        var camera = new Camera { Near = 0.5f, Far = 1500, Target = picture, Depth = -1, CullingMask = ~Layers.Mask("FPSAvatar", "UI", "UI3D") };
        scope.AddChild(new SceneObject("Eye")).Add(camera);
        var lens = new UiNode("Lens")
        {
            new UiNode("Foot") { Kit.Icon(s_foot, 148, Colors.Ink).Anchor(At.Bottom, At.Middle, 0, 26) }.Anchor(At.Middle).Out(out var foot),
            new UiNode("Tube")
            {
                new UiShape { Color = Colors.Ink, Corners = Tube / 2, Border = 12, BorderColor = Color.Hex("#C99A45"), Shadow = Kit.LargeShadow, TakesInput = false },
            }.Fill(),
            new UiNode("Glass") { new UiImage { Sprite = picture, Corners = Glass / 2, TakesInput = false } }.Fill((Tube - Glass) / 2),
            new UiNode("Shade") { new UiShape { Color = Color.Clear, Corners = Glass / 2, Border = 34, BorderColor = Colors.Ink.WithAlpha(0.24f), TakesInput = false } }
                .Fill((Tube - Glass) / 2),
            Kit.Icon(s_edge, Tube, Colors.Bone.WithAlpha(0.3f)).Anchor(At.Middle),
            Kit.Icon(s_cross, Tube, Colors.Ink).Anchor(At.Middle),
            new UiNode("Point") { new UiShape { Color = Colors.Ember, Corners = 15, Border = 5, BorderColor = Colors.Ink, TakesInput = false } }.Size(29, 29).Anchor(At.Middle),
        }.Size(Tube, Tube).Anchor(At.Middle, 0, Above);
        var pointer = new UiNode("Pointer") { lens }.Anchor(At.Middle);
        // Whoever aims looks at nothing else, whatever is counted or said there.
        var canvas = new UiNode("Canvas") { new Canvas { Mode = CanvasMode.Overlay, TakesInput = false }.Out(out var plane), pointer };
        scope.AddChild(canvas);
        scope.Add(new ScopeController
        {
            ScopeCamera = camera, Canvas = plane, ScopeRenderer = pointer, Lens = lens, Foot = foot, OffsetTouch = new(0, Above),
            ShareOfHeight = Glass / Canvas.ReferenceSize.Y,
        });
        return scope;
    }
}
