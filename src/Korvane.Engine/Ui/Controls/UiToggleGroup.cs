namespace Korvane.Engine;

/// <summary>Lets one of its toggles be on at a time.</summary>
public sealed class UiToggleGroup : SceneComponent
{
    private readonly List<UiToggle> _members = [];

    /// <summary>On: a click on the toggle that is on turns it off, and none is on then.</summary>
    public bool MayBeEmpty { get; set; }

    internal void Join(UiToggle toggle) => _members.Add(toggle);
    internal void Quit(UiToggle toggle) => _members.Remove(toggle);

    internal bool MayTurnOff(UiToggle toggle) => MayBeEmpty || _members.Exists(other => other != toggle && other.IsOn);

    internal void TurnOthersOff(UiToggle toggle)
    {
        foreach (var other in _members.ToArray())
        {
            if (other != toggle)
                other.IsOn = false;
        }
    }
}
