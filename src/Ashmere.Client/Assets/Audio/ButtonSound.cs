namespace Ashmere.Audio;

/// <summary>The sound of one button, which lists <see cref="PlaySound"/> among its listeners.</summary>
public sealed class ButtonSound : SceneComponent
{
    public UISoundType SoundType { get; set; } = UISoundType.Click;

    public void PlaySound() => UISound.Play(SoundType);
}
