namespace Ashmere.Audio;

/// <summary>What the popup on the same object sounds like when it comes and goes.</summary>
public sealed class PopupSound : SceneComponent
{
    public UISoundType OnOpenSoundType { get; set; }
    public UISoundType OnCloseSoundType { get; set; }

    protected override void OnCreate()
    {
        if (Get<PopupBase>() is not { } popup)
            return;
        if (OnOpenSoundType != UISoundType.None)
            popup.Opened += () => UISound.Play(OnOpenSoundType);
        if (OnCloseSoundType != UISoundType.None)
            popup.Closed += () => UISound.Play(OnCloseSoundType);
    }
}
