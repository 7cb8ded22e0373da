namespace Ashmere.UX;

/// <summary>A button that also tells the view model two places on the screen.</summary>
public sealed class MviLinkButton : MviButton
{
    public SceneObject? FirstTransform { get; set; }
    public SceneObject? SecondTransform { get; set; }
}
