/*
 * Offers the player a fight on his own floor and warns him when he leaves his ground. InitAR needs
 * the controller that Init has stored, and shows the button only before the first shot and once
 * the device has said that it can. A tap hides the button before the event goes out.
 */
namespace Ashmere.UX;

// The way to the player's own floor, and what he needs there.
public sealed partial class CombatHUD
{
    private const float TwinkleSeconds = 8;

    public event Action? ARSelectClicked;
    public event Action? RepositionClicked;

    public UiButton ArSelectButton { get; set; } = null!;

    /// <summary>Comes and goes, so that the button is noticed.</summary>
    public SceneObject ArSelectGlow { get; set; } = null!;

    public SceneObject RepositionButton { get; set; } = null!;

    /// <summary>Calls the player back to his ground.</summary>
    public SceneObject OutOfPlayArea { get; set; } = null!;

    public void OnARSelectClicked()
    {
        HideArSelectionButton();
        ARSelectClicked?.Invoke();
    }

    public void OnRepositionClicked() => RepositionClicked?.Invoke();

    public void OnAROutsideBoundsChanged(bool outside)
    {
        OutOfPlayArea.Active = outside;
        // Outside his ground the player can't resume, so the view model that Init has made must
        // already exist here.
        _viewModel!.IsUnpauseButtonActive = !outside;
    }

    public void HideArSelectionButton() => ArSelectButton.Owner.Active = false;

    private void InitAR(bool showArSelect)
    {
        ArSelectButton.Owner.Active = OutOfPlayArea.Active = false;
        RepositionButton.Active = _combatController!.AREnabled;
        Crosshair.Owner.Active = !_combatController.AREnabled || !DeviceHelpers.HideCrosshairInAR();
        if (!showArSelect || _combatController.IsInfiniteMode || _combatController.IsFirstShotFired || !DeviceHelpers.IsARButtonEnabled())
            return;
        DeviceHelpers.IsARSupported(isSupported =>
        {
            if (!isSupported)
                return;
            // Interactable is set anew because the first shot of a fight turns it off before the
            // button fades.
            ArSelectButton.Owner.Active = ArSelectButton.Interactable = true;
            StartRoutine(Twinkle());
            StoryManager.Instance.Event(GameEvent.SelectARButtonShown, null);
        });
    }

    private IEnumerator Twinkle()
    {
        // Has no end of its own: the glow is lit for 8 seconds, dark for the next 8, and so on.
        for (ArSelectGlow.Active = true; ; ArSelectGlow.Active = !ArSelectGlow.Active)
            yield return Wait.Seconds(TwinkleSeconds);
    }
}
