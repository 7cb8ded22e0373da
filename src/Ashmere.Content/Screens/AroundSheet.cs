namespace Ashmere.Content.Screens;

/// <summary>
/// What a sheet leaves in sight takes the fingers that miss it. In a wide window the map's bar and the collection's cards
/// stand there, too, and lead on at once, unless a lesson needs the sheet.
/// </summary>
internal sealed class AroundSheet : SceneComponent, IPointerFilter
{
    public bool LetsThrough(SceneObject below) => World.Use<WindowRoom>().IsWide
        && (below.GetAbove<PlaceLook>()?.Get<UiButton>() is { Answers: true } || below.GetAbove<DetailsRing>() != null)
        && GameFeatureManager.Instance.IsEnabled(GameFeature.ShelfViewIsCloseable, tutorialOverrides: true);
}
