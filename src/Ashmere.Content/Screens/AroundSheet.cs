namespace Ashmere.Content.Screens;

/// <summary>
/// What a sheet leaves in sight takes the fingers that miss it. In a wide window the map's bar stands there, too, and leads
/// on at once, unless a lesson needs the sheet.
/// </summary>
internal sealed class AroundSheet : SceneComponent, IPointerFilter
{
    public bool LetsThrough(SceneObject below) => World.Use<WindowRoom>().IsWide && below.GetAbove<PlaceLook>()?.Get<UiButton>() is { Answers: true }
        && GameFeatureManager.Instance.IsEnabled(GameFeature.ShelfViewIsCloseable, tutorialOverrides: true);
}
