namespace Korvane.Sdk.Audio;

using Korvane.Engine;

/// <summary>How a sound with a place in the world is heard.</summary>
/// <param name="Spread">In degrees.</param>
/// <param name="MinDistance">Within it the sound is as loud as it gets.</param>
public readonly record struct AudioSourceSettings(float DopplerLevel, float Spread, SoundRolloff Rolloff, float MinDistance, float MaxDistance);
