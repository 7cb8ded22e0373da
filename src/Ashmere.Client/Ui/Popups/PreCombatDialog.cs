/*
 * Turns a click on the start button into the state transition that begins the fight.
 */
using Ashmere.States;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>The last step before a fight.</summary>
public class PreCombatDialog : PopupBase
{
    public UiButton StartButton { get; set; } = null!;

    protected override void OnStart()
    {
        // Drops listeners added earlier, which would otherwise run on the same click.
        StartButton.Clicked.Clear();
        StartButton.Clicked.Listen(() => StateManager.Instance.ApplyStateTransition("startCombat"));
    }
}
