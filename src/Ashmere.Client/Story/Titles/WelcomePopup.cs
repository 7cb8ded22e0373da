namespace Ashmere.UX.Popup;

/// <summary>Greets with the game's own sign, and goes by itself.</summary>
public sealed class WelcomePopup : PopupBase
{
    private const double SanityCloseInterval = 5;

    private double _sanityCloseTime;

    public Animator Animator { get; set; } = null!;

    public void NotifyCombatLoaded() => Animator.SetBool("combatLoaded", true);

    public override void OnOpen()
    {
        base.OnOpen();
        _sanityCloseTime = World.Clock.RealTime + SanityCloseInterval;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (State != PopupState.Open || (World.Clock.RealTime <= _sanityCloseTime && !Animator.Current().IsName("WelcomeDone")))
            return;
        PopupManager.Instance.Close(this);
        StoryManager.Instance.Event(GameEvent.WelcomePopupClosed, null);
    }
}
