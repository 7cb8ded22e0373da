namespace Korvane.Sdk.ModelFramework;

/// <summary>
/// Base of the player's persistent state. Models point to each other through <see cref="ModelRef{T}"/>.
/// Maps and sets in models keep their order of insertion, so that a reloaded model behaves and saves like the live one.
/// </summary>
public class Model : IModel
{
    public virtual long RefId { get; set; }
}
