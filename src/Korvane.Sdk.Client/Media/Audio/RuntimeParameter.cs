namespace Korvane.Sdk.Audio;

/// <summary>A named change of a playing event, such as muffling it under water.</summary>
public sealed class RuntimeParameter
{
    public string DefinitionID { get; set; } = "";
    public ParameterType Type { get; set; }

    /// <summary>Multiplies what the event is at or on its way to.</summary>
    public float Value { get; set; }

    /// <summary>1 gets there at once; the lower, the slower.</summary>
    public float Seek { get; set; } = 1;
}
