namespace Ashmere.Map.Features;

/// <summary>Numbers that belong to places: the same at every visit, for everybody.</summary>
internal static class PlaceNumbers
{
    /// <summary>The same number from 0 to below 1 for the same three, and no relation between neighbours.</summary>
    public static float Chance(int a, int b, int c)
    {
        var h = unchecked((uint)a * 0x9E3779B97F4A7C15UL ^ (uint)b * 0xC2B2AE3D27D4EB4FUL ^ (uint)c * 0x165667B19E3779F9UL);
        h = (h ^ (h >> 32)) * 0xD6E8FEB86659FD93UL;
        h = (h ^ (h >> 32)) * 0xD6E8FEB86659FD93UL;
        return (h >> 40) / (float)(1 << 24);
    }

    /// <summary>Smooth from 0 to 1 over the plane, one hill a unit.</summary>
    public static float Noise(double x, double y, int seed)
    {
        int x0 = (int)Math.Floor(x), y0 = (int)Math.Floor(y);
        float fx = Smooth.Ease((float)(x - x0)), fy = Smooth.Ease((float)(y - y0));
        var low = float.Lerp(Chance(x0, y0, seed), Chance(x0 + 1, y0, seed), fx);
        var high = float.Lerp(Chance(x0, y0 + 1, seed), Chance(x0 + 1, y0 + 1, seed), fx);
        return float.Lerp(low, high, fy);
    }
}
