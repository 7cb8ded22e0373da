/*
 * Switches between tabs that share a parent: a click activates this tab's objects and deactivates
 * those of the others. OnStart finds the other tabs and hooks up the button.
 */
namespace Ashmere.UX;

/// <summary>Shows its own part of a page, and hides those of the tabs beside it.</summary>
public sealed class TabButton : SceneComponent
{
    private List<TabButton> _tabButtons = [];

    public bool StartActive { get; set; }

    public List<SceneObject> ActiveObjects { get; set; } = [];

    public void OnButtonClick()
    {
        SetMyActiveObjects(true);
        SetOtherActiveObjects(false);
    }

    public void SetMyActiveObjects(bool active) => ActiveObjects.ForEach(part => part.Active = active);

    public void SetOtherActiveObjects(bool active) => _tabButtons.ForEach(tab => tab.SetMyActiveObjects(active));

    protected override void OnStart()
    {
        // Gathered once, inactive tabs included; until then the list is empty and
        // SetOtherActiveObjects does nothing.
        _tabButtons = [.. Owner.Parent!.GetAllBelow<TabButton>(includeInactive: true).Where(tab => tab != this)];
        Get<UiButton>()!.Clicked.Listen(OnButtonClick);
        SetMyActiveObjects(StartActive);
    }
}
