namespace Ashmere.Content.Sounds;

/// <summary>One of the tones in which a struck body rings.</summary>
/// <param name="Ratio">Times the body's lowest tone.</param>
/// <param name="Fade">Seconds until a thousandth is left.</param>
public readonly record struct Mode(float Ratio, float Gain, float Fade);
