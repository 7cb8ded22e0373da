namespace Korvane.Sdk.ModelFramework;

/// <summary>Holds one player's models by reference id and runs commands on them.</summary>
public sealed partial class ModelManager
{
}
