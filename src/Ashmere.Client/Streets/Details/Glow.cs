namespace Ashmere.Map.Features;

using static Ashmere.Map.Features.SolidMesh;

/// <summary>What shines and drifts at night: lamps in the water, mist, fireflies.</summary>
internal static class Glow
{
    /// <summary>The streak of a lamp, as far below the water as the lamp is above it, and broken by waves.</summary>
    public static void Streak(SolidMesh mesh, Vector2 head, float height)
    {
        const float tail = 17;
        const int pieces = 9;
        for (var i = 0; i < pieces; i++)
        {
            float top = -height - tail * i / pieces, bottom = top - tail / pieces * (0.72f - 0.045f * i), half = 0.62f - 0.045f * i;
            // Seen from everywhere, and never from its edge.
            mesh.Quad(
                At(head - new Vector2(half, 0), bottom), At(head - new Vector2(half, 0), top), At(head + new Vector2(half, 0), top),
                At(head + new Vector2(half, 0), bottom), Color.White);
            mesh.Quad(
                At(head - new Vector2(0, half), bottom), At(head - new Vector2(0, half), top), At(head + new Vector2(0, half), top),
                At(head + new Vector2(0, half), bottom), Color.White);
        }
    }

    /// <summary>Three thin banks over each other.</summary>
    public static void Mist(SolidMesh mesh, Vector2 place, Vector2 along, Dice dice)
    {
        const int corners = 7;
        Span<Vector2> bank = stackalloc Vector2[corners];
        var across = new Vector2(-along.Y, along.X);
        for (var layer = 0; layer < 3; layer++)
        {
            var middle = place + along * dice.Next(-7f, 7) + across * dice.Next(-3f, 3);
            float length = dice.Next(9f, 19), width = dice.Next(1.4f, 3.2f);
            for (var i = 0; i < corners; i++)
            {
                (var sin, var cos) = MathF.SinCos(i * MathF.Tau / corners);
                bank[i] = middle + along * (cos * length) + across * (sin * width);
            }

            mesh.Flat(Color.White, 0.9f + layer * 0.7f, bank);
        }
    }

    public static void Firefly(SolidMesh mesh, Vector2 place, Dice dice)
    {
        float height = dice.Next(1f, 4.5f), size = dice.Next(0.28f, 0.5f);
        mesh.Spin(place, 3, dice.Next(0, 2), (height - size, 0, Color.White), (height, size, Color.White), (height + size, 0, Color.White));
    }
}
