namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class PhotoboothHUDDesign : HudDesign<PhotoboothHUD>
{
    private const float Margin = 28, ToolHeight = 104, ButtonHeight = 144, FootMargin = 44;

    protected override PhotoboothHUD Design(UiNode canvas)
    {
        var hud = new PhotoboothHUD();
        var pose = Guide("Photobooth.Guide.Pose", out var poseInfo);
        var guides = new UiNode("Guides")
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(24, 14), TakesInput = false },
            new UiColumn { Padding = new Padding(34, 20, 34, 20), Spacing = 10 },
            Guide("Photobooth.Guide.Rotate", out _), Guide("Photobooth.Guide.Scale", out var scaleInfo), pose,
        }.Span(At.UpperLeft, At.UpperRight, Margin * 2 + ToolHeight, Margin, Margin, -Margin, At.Top).Fit(width: false);
        var tools = new UiNode("Tools")
        {
            guides,
            new UiNode("Buttons")
            {
                new UiRow { Spacing = 22 },
                IconButton(Icons.Reload).Size(150, ButtonHeight).Named("DeleteButton").Does(hud.OnDeleteClicked),
                Localized(Button("", icon: Icons.Photo, large: true), "PhotoboothHUD.TakePicture").Size(0, ButtonHeight).Grow().Named("PictureButton")
                    .Does(hud.OnTakeScreenshotClicked),
                IconButton(Icons.Video).Size(150, ButtonHeight).Named("RecordButton").Does(hud.OnStartRecordClicked).Out(out var record),
            }.Bottom(ButtonHeight, FootMargin, FootMargin),
        }.Fill();
        var recording = new UiNode("Recording")
        {
            Plate(
                "Clock", new UiNode("Light") { new UiShape { Color = Colors.Rot, Corners = 16, TakesInput = false } }.Size(32, 32),
                Text("", Lettering.Number with { Size = 56 }, Colors.Bone).Out(out UiText time))
                .Anchor(At.Top, 0, -Margin),
            IconButton(Icons.Stop, size: 190).Named("StopButton").Does(hud.OnStopRecordClicked).Anchor(At.Bottom, 0, FootMargin),
        }.Fill();
        var processing = Plate("Processing", Waiting(), Localized(Text("", Lettering.Subheading, Colors.Bone), "Share.Video.Preparing.Text")).Anchor(At.Middle);
        var placing = Plate("Placing", Icon(Icons.Ar, 64, Colors.Lantern), Localized(Text("", Lettering.Subheading, Colors.Bone), "PhotoboothHUD.Place"))
            .Anchor(At.Bottom, 0, FootMargin);
        var close = IconButton(Icons.Close, dark: true, size: ToolHeight).Named("CloseButton").Anchor(At.UpperLeft, Margin, -Margin).Does(hud.OnCloseClicked);
        foreach (var part in (ReadOnlySpan<UiNode>)[tools, recording, processing, placing, close])
            canvas.Add(part);
        (hud.NotRecordingUI, hud.RecordingUI, hud.Processing, hud.PlacingInstruction, hud.CloseButton) = (tools, recording, processing, placing, close);
        hud.RecordButton = record;
        (hud.GuidePose, hud.PoseInfo, hud.ScaleInfo, hud.RecordingTimeLabel) = (pose, poseInfo, scaleInfo, time);
        return hud;
    }

    protected override void Preview(PhotoboothHUD hud)
    {
        hud.RefreshUI();
        hud.OnScaleChanged(100);
    }

    /// <summary>What a finger does, and what has come of it.</summary>
    private static UiNode Guide(string text, out UiText info) =>
        Row(20, Localized(Text("", Lettering.Label with { Size = 34 }, Colors.Bone), text).Grow(), Text("", Lettering.Number with { Size = 40 }, Colors.Lantern).Out(out info));

    private static UiNode Plate(string name, params ReadOnlySpan<SceneObject> content)
    {
        var plate = new UiNode(name)
        {
            new UiShape { Color = Colors.Plate, Corners = new Corners(44, 20), TakesInput = false },
            new UiRow { Padding = new Padding(36, 0, 44, 0), Spacing = 24, Align = At.Middle },
        }.Size(0, 116).Fit(height: false);
        foreach (var part in content)
            plate.Add(part);
        return plate;
    }
}
