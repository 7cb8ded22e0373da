namespace Vexo.Sdk;

/// <summary>Base of every model that the backend holds for many players, such as a guild or a map region.</summary>
public class SharedModel
{
    /// <summary>Whether the player may hold this model.</summary>
    public virtual bool Authorize(Guid playerId) => true;
}
