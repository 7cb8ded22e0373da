namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>Leads into free roam: somebody sits down, and his feet go without him.</summary>
public sealed class StartOfFreeRoamPopUp : PopupBase
{
    private MapCamera? _mapCamera;
    private FrameRoutine? _showAndHide;
    private bool _isIntroFinished = true;

    /// <summary>Shows the way into free roam. Part of the design, as are the next ones.</summary>
    public Animator? _animator { get; set; }

    /// <summary>The state of the animator in which nothing is left to see.</summary>
    public string AnimatorHideState { get; set; } = "";

    public float SecondsBeforeAnimatorPlays { get; set; }

    public float SecondsBeforeCameraShifting { get; set; }

    public void Initialize(MapCamera? mapCamera)
    {
        _mapCamera = mapCamera;
        _isIntroFinished = false;
        // The map waits for its end, also while something else covers it.
        KeepActive = true;
        _showAndHide = StartRoutine(DoShowAndHide());
    }

    public override void OnClose()
    {
        KeepActive = false;
        Owner.Active = Visible;
        _showAndHide?.Stop();
        FinishIntro();
        base.OnClose();
    }

    private IEnumerator DoShowAndHide()
    {
        _animator?.Owner.Active = false;
        yield return Wait.Seconds(SecondsBeforeAnimatorPlays);
        _animator?.Owner.Active = true;
        yield return Wait.Seconds(SecondsBeforeCameraShifting);
        FinishIntro();
        while (_animator != null && AnimatorHideState.Length > 0 && !_animator.Current().IsName(AnimatorHideState))
            yield return null;
        PopupManager.Instance.Close(this);
    }

    /// <summary>The map waits for it, however early somebody closes this.</summary>
    private void FinishIntro()
    {
        if (_isIntroFinished)
            return;
        _isIntroFinished = true;
        _mapCamera?.EnterFreeRoamCameraMode();
        StoryManager.Instance.Event(GameEvent.OnFreeRoamIntroFinished, null);
    }
}
