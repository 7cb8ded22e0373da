namespace Ashmere.Content.Screens;

/// <summary>Where the cards of a reward lie.</summary>
internal static class CardPlaces
{
    private const float Top = 402, HighTop = 520, Foot = -162;

    /// <summary>Of a card with its amount above and its button below.</summary>
    private const float Height = 420;

    /// <summary>Around a chest: in a bow above it, and the last ones at its sides.</summary>
    public static CardPlace[] Around(int count)
    {
        (var scale, var rows) = count switch { <= 3 => (1, 0), <= 6 => (1, 1), <= 8 => (0.86f, 2), <= 10 => (0.78f, 3), <= 12 => (0.72f, 3), _ => (0.6f, 3) };
        // Where more than one pair stands beside the chest, all move up, so that no card covers another's name.
        var top = rows > 1 ? HighTop : Top;
        var edge = 476 - 116 * scale;
        var above = count - 2 * rows;
        var places = new CardPlace[count];
        for (var i = 0; i < above; i++)
        {
            var across = above == 1 ? 0 : 2f * i / (above - 1) - 1;
            // Two cards alone lie side by side.
            var reach = count == 2 ? 170 : edge;
            places[i] = new CardPlace(new(across * reach, top + 40 * (1 - across * across)), scale, -5 * across);
        }

        for (var i = above; i < count; i++)
        {
            (var row, var side) = ((i - above) / 2, (i - above) % 2 == 0 ? -1 : 1);
            var y = rows == 1 ? Foot : top - (row + 1) * Height * scale;
            // As far out as their buttons let them.
            places[i] = new CardPlace(new(side * (edge + 20), y), scale, -9 * side);
        }

        return places;
    }

    /// <summary>Where a chest would stand.</summary>
    public static CardPlace[] InLight(int count)
    {
        if (count == 1)
            return [new CardPlace(new(0, -180), 1.6f)];
        if (count > 3)
            return Array.ConvertAll(InRows(count), place => place with { Position = place.Position - new Vector2(0, count > 6 ? 60 : 180) });
        var places = new CardPlace[count];
        for (var i = 0; i < count; i++)
        {
            var aside = i - (count - 1) / 2f;
            places[i] = new CardPlace(new(aside * 330, -140 - 30 * aside * aside), 1.3f, -5 * aside);
        }

        return places;
    }

    /// <summary>In the upper half of the screen, the first ones larger than the others.</summary>
    public static CardPlace[] InRows(int count)
    {
        var rows = count switch { <= 2 => 1, <= 6 => 2, <= 9 => 3, _ => (count + 3) / 4 };
        var scale = rows switch { <= 2 => 1, 3 => 0.9f, _ => 0.72f };
        var places = new CardPlace[count];
        for (int row = 0, first = 0; row < rows; row++)
        {
            var inRow = (count - first) / (rows - row);
            // The first row of few cards shows the best ones.
            var size = row == 0 && inRow <= 2 ? 1.18f * scale : scale;
            var step = inRow <= 2 ? 444 * scale : (1010 - 232 * size) / (inRow - 1);
            for (var i = 0; i < inRow; i++)
            {
                var across = inRow == 1 ? 0 : 2f * i / (inRow - 1) - 1;
                var y = 508 - row * (428 * scale + 30) + 24 * (1 - across * across);
                places[first + i] = new CardPlace(new((i - (inRow - 1) / 2f) * step, y), size, -8 * across);
            }

            first += inRow;
        }

        return places;
    }
}
