namespace Korvane.Sdk.ModelFramework;

/// <summary>The root of a player's models, which hands out the ids of the others.</summary>
public interface IPrimaryModel : IModel
{
    /// <summary>The last id that was handed out.</summary>
    long RunningRefId { get; set; }

    /// <summary>Per shared model, the last shared command whose effects on this player were carried out.</summary>
    OrderedDictionary<Guid, long> HighestExecutedSharedCommand { get; set; }
}
