namespace Korvane.Engine;

/// <summary>Sounds that are made louder and softer together.</summary>
public sealed class SoundGroup(string name, SoundGroup? parent = null)
{
    /// <summary>At and below this many decibels nothing is heard.</summary>
    public const float Silence = -80;

    public string Name { get; } = name;
    public SoundGroup? Parent { get; } = parent;

    /// <summary>In decibels: 0 leaves the sounds as they are.</summary>
    public float Volume { get; set; }

    /// <summary>How much softer it is for the moment, because something else is to be heard.</summary>
    internal float Yield { get; set; }

    internal float Gain => ToGain(Volume - Yield) * (Parent?.Gain ?? 1);

    public static float ToGain(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);
}
