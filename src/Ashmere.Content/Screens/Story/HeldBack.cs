namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;

/// <summary>Shows that a lesson keeps something closed. It still answers a tap, and says what comes first.</summary>
internal sealed class HeldBack : SceneComponent
{
    private const int FramesBetweenLooks = 5;

    public required RiggedFeature By { get; set; }
    public required UiGroup Look { get; set; }

    protected override void OnFrame()
    {
        if (World.Clock.Frame % FramesBetweenLooks == 0)
            Look.Alpha = StoryManager.Instance?.IsRigged(By) == true ? Bindings.ClosedAlpha : 1;
    }
}
