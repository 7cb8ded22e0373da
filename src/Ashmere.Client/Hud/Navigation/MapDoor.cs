using Ashmere.States;
using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>A button on the map that leads to one of its full screens. It shows once there is such a screen.</summary>
public sealed class MapDoor : SceneComponent
{
    /// <summary>The name of the state transition.</summary>
    public string Transition { get; set; } = "";

    public void Refresh() => Owner.Active = StateManager.Instance.LeadsFromMap(Transition);

    public void Go() => StateManager.Instance.ApplyStateTransition(Transition);
}
