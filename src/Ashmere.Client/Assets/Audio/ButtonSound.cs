namespace Ashmere.Audio;

/// <summary>The sound of one button, which lists <see cref="PlaySound"/> among its listeners.</summary>
public sealed class ButtonSound : SceneComponent
{
    public UISoundType SoundType { get; set; } = UISoundType.Click;

    /// <summary>The button that leads back from a popup. A question has none.</summary>
    public static UiButton? FindCross(PopupBase popup) =>
        popup.Owner.GetAllBelow<ButtonSound>().FindLast(static sound => sound.SoundType == UISoundType.Back)?.Get<UiButton>();

    public void PlaySound() => UISound.Play(SoundType);
}
