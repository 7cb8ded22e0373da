namespace Ashmere.UX.Popup;

using Korvane.Sdk.Logging;

/// <summary>Asks the player to look at the floor until the device has found it.</summary>
public sealed class ARIntroPopup : PopupBase
{
    private const double SecondsBeforeCancel = 7.5;
    private const float SecondsAfterFound = 0.5f;

    private static readonly ILog s_log = LogManager.GetLogger<ARIntroPopup>();

    private double _showCancelTime;
    private bool _cancelActive, _timedCancelActivationEnabled;

    /// <summary>The player would rather fight without his own floor.</summary>
    public event Action? SwitchModeClicked;

    public UiButton CancelButton { get; set; } = null!;

    /// <summary>A hand that moves a phone.</summary>
    public SceneObject PhoneHand { get; set; } = null!;

    /// <param name="forceStartAnimator">Begins the hand's movement anew.</param>
    /// <param name="timedCancel">Whether the player may give up after a while.</param>
    public void Init(bool forceStartAnimator, bool timedCancel)
    {
        s_log.Info(() => "ARIntroPopup Init()");
        CancelButton.Owner.Active = _cancelActive = false;
        _showCancelTime = World.Clock.RealTime + SecondsBeforeCancel;
        _timedCancelActivationEnabled = timedCancel;
        if (!forceStartAnimator)
            return;
        PhoneHand.Active = false;
        PhoneHand.Active = true;
    }

    public void OnSwitchModeClicked() => SwitchModeClicked?.Invoke();

    public void OnPlaneFound()
    {
        _timedCancelActivationEnabled = CancelButton.Owner.Active = false;
        StartRoutine(DelayedClose(SecondsAfterFound));
    }

    protected override void OnFrame()
    {
        if (_timedCancelActivationEnabled && !_cancelActive && World.Clock.RealTime > _showCancelTime)
            CancelButton.Owner.Active = _cancelActive = true;
    }

    private IEnumerator DelayedClose(float time)
    {
        yield return Wait.Seconds(time);
        PopupManager.Instance.Close(this);
    }
}
