namespace Ashmere.Content.Screens;

using Ashmere.Combat;
using static Ashmere.Content.Kit;

public sealed class CombatVideoViewerDesign : PopupDesign<CombatVideoViewer>
{
    protected override CombatVideoViewer Design(UiNode canvas)
    {
        var popup = new CombatVideoViewer();
        var name = new UiNode("PostRoll")
        {
            new FadeEntrance(), Shape(Colors.Ink).Fill(), Text("ASHMERE", Lettering.Title with { Size = 130, Spacing = 0.035f }, Colors.Bone, At.Middle).Fill(),
        }.Fill().Beyond();
        var buttons = new UiNode("Buttons")
        {
            new UiRow { Spacing = 22 },
            Localized(Button("", ButtonKind.Third, large: true), "CombatVideoViewer.Button.Cancel").Size(0, 144).Grow().Named("CancelButton").Does(popup.OnCancelClicked),
            Localized(Button("", icon: Icons.Send, large: true), "CombatVideoViewer.Button.Share").Size(0, 144).Grow().Named("ShareButton").Does(popup.OnShareClicked),
        }.Bottom(144, 44, 44);
        var working = new UiNode("Processing")
        {
            new UiRow { Spacing = 24, Align = At.Middle }, Waiting(), Localized(Text("", Lettering.Subheading, Colors.Bone), "Share.Video.Preparing.Text"),
        }.Bottom(144, 44, 44);
        canvas.Add(Dimmer(0.8f));
        var camera = new Camera { CullingMask = 0, Background = CameraBackground.Color, BackgroundColor = Colors.Ink, Depth = -10 };
        canvas.Add(Node("VideoRenderCamera", camera));
        canvas.Add(new UiNode("Film") { new Canvas { Mode = CanvasMode.Camera, Camera = camera, TakesInput = false }, Prints.Film(out var player, out var film).Beyond(), name });
        var print = Prints.Create(out var frame, new UiNode("Seen") { new UiImage { TakesInput = false }.Out(out var seen) }.Fill());
        canvas.Add(new UiNode("Room") { new PopIn(), print }.Fill(110, 120, 110, 250));
        canvas.Add(buttons);
        canvas.Add(working);
        (popup.VideoPlayer, popup.VideoTarget, popup.VideoRenderCamera, popup.Print, popup.VideoFrame) = (player, film, camera, seen, frame);
        (popup.Buttons, popup.ProcessingOverlay, popup.PostRoll) = (buttons, working, name);
        return popup;
    }

    protected override void Preview(CombatVideoViewer popup)
    {
        var recorder = EditorFakeScreenRecordController.Instance;
        recorder.InitCombatRecording();
        popup.Initialize(recorder, null);
    }
}
