namespace Ashmere.Model;

/// <summary>The events of the game that talents listen to.</summary>
public sealed partial class TalentEventProxy
{
    /// <summary>Removes the talent from all events.</summary>
    public void Unsubscribe(TalentBase talent)
    {
        // Empty until there are events that a talent can listen to.
    }
}
