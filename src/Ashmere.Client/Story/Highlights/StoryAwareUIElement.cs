namespace Ashmere.StoryEngine;

/// <summary>Shows a part of a screen, or lets it answer, only while the running chapter allows its feature.</summary>
public sealed class StoryAwareUIElement : SceneComponent
{
    // None leaves that side alone.
    public GameFeature DriveActiveState { get; set; }
    public GameFeature DriveButtonInteractive { get; set; }
    public GameFeature DriveCanvasGroupInteractive { get; set; }
    public GameFeature DriveCanvasGroupVisibility { get; set; }
    public GameFeature DriveCanvasGroupRaycast { get; set; }

    protected override void OnCreate()
    {
        StoryManager.Instance.GameEventListeners += OnEvent;
        StoryManager.Instance.EndOfStoryListeners += Refresh;
        Refresh();
    }

    protected override void OnDestroy()
    {
        StoryManager.Instance?.GameEventListeners -= OnEvent;
        StoryManager.Instance?.EndOfStoryListeners -= Refresh;
    }

    private static bool Asks(GameFeature feature, out bool enabled)
    {
        enabled = feature != GameFeature.None && GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: true);
        return feature != GameFeature.None;
    }

    private void OnEvent(GameEvent e, object? parameters)
    {
        if (StoryManager.Instance.HasOngoingTutorial() || StoryManager.Instance.HasOngoingFTUE())
            Refresh();
    }

    private void Refresh()
    {
        if (Asks(DriveActiveState, out var active))
            Owner.Active = active;
        if (Asks(DriveButtonInteractive, out var answers) && Get<UiButton>() is { } button)
            button.Interactable = answers;
        if (Get<UiGroup>() is not { } group)
            return;
        if (Asks(DriveCanvasGroupInteractive, out var interactive))
            group.Interactable = interactive;
        if (Asks(DriveCanvasGroupVisibility, out var visible))
            (group.Alpha, group.TakesInput) = (visible ? 1 : 0, visible);
        if (Asks(DriveCanvasGroupRaycast, out var takesInput))
            group.TakesInput = takesInput;
    }
}
