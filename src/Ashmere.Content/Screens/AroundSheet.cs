namespace Ashmere.Content.Screens;

using Ashmere.Audio;
using Korvane.Sdk.UX.Popup;

/// <summary>
/// What a docked screen leaves in sight. A tap there is one on the screen's cross; without a cross it is a question, and waits for
/// its answer. In a wide window the buttons of the map's bar and of the collection stand there, too, and answer at once, unless a
/// lesson needs the screen.
/// </summary>
internal sealed class AroundSheet : SceneComponent, IPointerFilter, IPointerClick
{
    private UiButton? Cross => ButtonSound.FindCross(Owner.GetAbove<PopupBase>()!);

    public void OnPointerClick(Pointer pointer) => Cross?.Click();

    public bool LetsThrough(SceneObject below) => World.Use<WindowRoom>().IsWide
        && below.GetAbove<UiButton>() is { Answers: true } button && (button.Owner.Get<PlaceLook>() != null || button.Owner.GetAbove<CollectionPopup>() != null)
        && GameFeatureManager.Instance.IsEnabled(GameFeature.ShelfViewIsCloseable, tutorialOverrides: true) && Cross != null;
}
