namespace Ashmere.UX.Popup;

/// <summary>One of the cards of a <see cref="SimpleTutorialPopup"/>.</summary>
public sealed class SimpleTutorialController : SceneComponent
{
    public SimpleTutorialType TutorialType { get; set; }
}
