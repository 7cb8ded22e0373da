namespace Ashmere.Content;

/// <summary>How long things move, in seconds, and how they set off and arrive. Where the game fixes a time, that time wins.</summary>
public static class Motion
{
    public const float Press = 0.08f, Release = 0.14f;
    public const float SheetIn = 0.28f, SheetOut = 0.2f;
    public const float Dialog = 0.22f, Fade = 0.2f;
    public const float Toggle = 0.16f;
    public const float CardTurn = 0.36f;
    public const float ListRow = 0.25f, ListRowRise = 24;
    public const float BarFill = 0.6f;

    public static float OutQuad(float t) => 1 - (1 - t) * (1 - t);
    public static float OutCubic(float t) => 1 - MathF.Pow(1 - t, 3);
    public static float InCubic(float t) => t * t * t;
    public static float OutQuart(float t) => 1 - MathF.Pow(1 - t, 4);
    public static float InOutSine(float t) => 0.5f - MathF.Cos(MathF.PI * t) / 2;

    /// <summary>Goes a little too far before it settles.</summary>
    public static float OutBack(float t)
    {
        const float overshoot = 1.1f;
        var left = t - 1;
        return 1 + (overshoot + 1) * left * left * left + overshoot * left * left;
    }
}
