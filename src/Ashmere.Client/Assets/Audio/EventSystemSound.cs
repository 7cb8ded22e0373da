namespace Ashmere.Audio;

/// <summary>Lets everything that answers be heard as soon as a finger is on it. One of these serves all screens.</summary>
public sealed class EventSystemSound : SceneComponent
{
    public UISoundType ButtonClickSoundType { get; set; } = UISoundType.Click;
    public UISoundType SwitchSoundType { get; set; } = UISoundType.Switch;

    protected override void OnEnable() => World.Use<InputService>().Touched += OnTouched;

    protected override void OnDisable() => World.Use<InputService>().Touched -= OnTouched;

    private void OnTouched(Pointer pointer)
    {
        if (pointer.Pressed?.Get<UiControl>() is { Answers: true } control)
            UISound.Play(control is UiButton ? ButtonClickSoundType : SwitchSoundType);
    }
}
