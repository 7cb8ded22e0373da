using System.Numerics;
using Ashmere.UX.Popup;

namespace Ashmere.Content.Screens;

/// <summary>Lays cards around a chest: in a bow above it, and the last ones at its sides.</summary>
internal static class CardPlaces
{
    private const float Top = 402, Foot = -162;

    public static CardPlace[] Around(int count)
    {
        (float scale, int rows) = count switch { <= 3 => (1, 0), <= 6 => (1, 1), <= 8 => (0.86f, 2), <= 12 => (0.72f, 3), _ => (0.6f, 3) };
        float edge = 476 - 116 * scale;
        int above = count - 2 * rows;
        var places = new CardPlace[count];
        for (int i = 0; i < above; i++)
        {
            float across = above == 1 ? 0 : 2f * i / (above - 1) - 1;
            // Two cards alone lie side by side.
            float reach = count == 2 ? 170 : edge;
            places[i] = new CardPlace(new(across * reach, Top + 40 * (1 - across * across)), scale, -5 * across);
        }

        for (int i = above; i < count; i++)
        {
            (int row, int side) = ((i - above) / 2, (i - above) % 2 == 0 ? -1 : 1);
            float y = rows == 1 ? Foot : Top - (row + 1) * (324 * scale + 24);
            places[i] = new CardPlace(new(side * (edge + 40), y), scale, -9 * side);
        }

        return places;
    }
}
