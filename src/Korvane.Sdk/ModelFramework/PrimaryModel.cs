namespace Korvane.Sdk.ModelFramework;

public class PrimaryModel : Model, IPrimaryModel
{
    public virtual long RunningRefId { get; set; }

    public virtual OrderedDictionary<Guid, long> HighestExecutedSharedCommand { get; set; } = [];
}
