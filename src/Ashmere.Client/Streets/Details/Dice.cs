namespace Ashmere.Map.Features;

using Korvane.Sdk.Math;

/// <summary>A row of chances that belong to one thing on the map.</summary>
internal sealed class Dice
{
    private uint _state;

    public Dice(string placeId) => _state = (uint)placeId.GetFnv1aHashCode() | 1;

    public Dice(int x, int y, int kind) => _state = (uint)(PlaceNumbers.Chance(x, y, kind) * (1 << 24)) * 2654435761 | 1;

    /// <summary>From 0 to below 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state >> 8) / (float)(1 << 24);
    }

    public float Next(float low, float high) => low + Next() * (high - low);

    public T Pick<T>(params ReadOnlySpan<T> choices) => choices[(int)(Next() * choices.Length)];
}
