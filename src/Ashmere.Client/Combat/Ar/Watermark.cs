namespace Ashmere.Combat;

/// <summary>Marks the picture that tells on films and photos where they come from.</summary>
public sealed class Watermark : SceneComponent
{
    public required UiGraphic Image { get; set; }
}
