/*
 * Picks which property of a playing event a RuntimeParameter multiplies.
 */
namespace Korvane.Sdk.Audio;

public enum ParameterType
{
    Volume = 0,
    Pitch = 1,
    Pan = 2,
}
