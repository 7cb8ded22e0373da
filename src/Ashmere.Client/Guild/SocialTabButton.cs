namespace Ashmere.UX;

/// <summary>A tab of the <see cref="SocialWidget"/>. The one that is open can't be pressed.</summary>
public sealed class SocialTabButton : SceneComponent
{
    private SocialWidget _widget = null!;

    public SocialWidget.SocialMode Mode { get; set; }

    protected override void OnCreate()
    {
        _widget = Owner.GetAbove<SocialWidget>()!;
        _widget.SocialModeChanged += OnSocialModeChanged;
        Get<UiButton>()!.Clicked.Listen(() => _widget.ChangeMode(Mode));
    }

    protected override void OnDestroy() => _widget.SocialModeChanged -= OnSocialModeChanged;

    private void OnSocialModeChanged(SocialWidget.SocialMode mode) => Get<UiButton>()!.Interactable = mode != Mode;
}
