namespace Korvane.Sdk.ModelFramework;

public interface IModel
{
    /// <summary>0 until the model is registered; then its id among the player's models.</summary>
    long RefId { get; set; }
}
