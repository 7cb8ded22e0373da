namespace Ashmere.UX.Popup;

using Ashmere.States;

/// <summary>The last step before a fight.</summary>
public sealed class PreCombatDialog : PopupBase
{
    public UiButton StartButton { get; set; } = null!;

    public ShelfBehaviour Shelf { get; set; } = null!;

    public override void OnOpen()
    {
        base.OnOpen();
        Shelf.OpenMinimized();
    }

    protected override void OnStart()
    {
        StartButton.Clicked.Clear();
        StartButton.Clicked.Listen(() => StateManager.Instance.ApplyStateTransition("startCombat"));
    }
}
