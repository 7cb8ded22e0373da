using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>Tells what is wrong with an entry, until the player changes it.</summary>
public sealed class EntryProblem : SceneComponent
{
    public void OnTyped(string text) => Owner.Active = false;
}
