/*
 * Draws the pictures of cards in two ways. Backs, frames and piles are small meshes that
 * CardArt.Still turns into pictures, with a name that includes the rarity; backs and piles share
 * the model from Card. Glade and Sky need no mesh: Fade writes their colour gradients straight
 * into the pixels.
 */
namespace Ashmere.Content;

using Ashmere.Content.Portraits;

/// <summary>Cards themselves: their backs, frames and piles.</summary>
internal static class CardPictures
{
    /// <summary>
    /// Looks straight at the card's face. The size of 464 by 648 nearly matches the card's
    /// proportions of 1 to 1.4.
    /// </summary>
    private static readonly Shot s_flat = new(new(0, 0, 10), Vector3.Zero, 8.2f, 464, 648);

    /// <summary>A lantern's light over the water.</summary>
    public static Picture Back(int rarity) => CardArt.Still($"CardBack{rarity}", s_flat, () => Card(rarity));

    public static Picture Frame(int rarity) => CardArt.Still($"CardFrame{rarity}", s_flat, () =>
    {
        var mesh = new MeshBuilder();
        var ink = RarityColors.Of(rarity).Frame;
        // Each pass adds one upright and one crossbar. The outer edges lie at 0.47 + 0.03 = 0.5
        // and 0.67 + 0.03 = 0.7, just on the card's rim, and the middle stays open.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            mesh.Box(new(side * 0.47f, 0, 0), new(0.06f, 1.4f, 0.02f), ink);
            mesh.Box(new(0, side * 0.67f, 0), new(1, 0.06f, 0.02f), ink);
        }

        return mesh;
    });

    public static Picture Pile(int rarity) => CardArt.Still($"CardPile{rarity}", new(new(0, 0, 10), Vector3.Zero, 10), () =>
    {
        var mesh = new MeshBuilder();
        // Fans the cards out from left to right with rolls of 14, 0 and -14 degrees. Each lies
        // 0.08 further forward than the last, so they don't cut into each other.
        for (var i = 0; i < 3; i++)
            mesh.Add(Card(rarity), new(0.22f * (i - 1), -0.03f * MathF.Abs(i - 1), 0.08f * i), roll: 14 * (1 - i), scale: 0.86f);
        return mesh;
    });

    /// <summary>A quiet page in one colour.</summary>
    public static Picture Glade(Color ink) => Fade((0, ink), (1, Colors.Ink));

    /// <summary>The last light over the water, behind a chest.</summary>
    public static Picture Sky(Color dawn, Color shore) => Fade((0, Colors.Ink), (0.46f, Colors.PageTop), (0.8f, dawn), (1, shore));

    /// <param name="steps">From top to bottom, at shares of the height.</param>
    private static Picture Fade(params ReadOnlySpan<(float At, Color Color)> steps)
    {
        // Each row has a single colour, so a few pixels of width are enough.
        const int Width = 8, Height = 512;
        var picture = new Picture(Width, Height);
        // The steps must rise from 0 to 1 and lie more than a row apart, as a row moves on by one
        // step at most. In Sky, row 236 is at 0.461, past 0.46, so it starts the blend towards
        // dawn. The last row is at 511/512, so the index stays within the steps.
        for (int y = 0, step = 1; y < Height; y++)
        {
            var at = (float)y / Height;
            if (at > steps[step].At)
                step++;
            ((var start, var upper), (var end, var lower)) = (steps[step - 1], steps[step]);
            var shade = Color.Lerp(upper, lower, (at - start) / (end - start));
            // Four bytes make a pixel, so row y starts at byte 32 * y.
            for (var i = 4 * y * Width; i < 4 * (y + 1) * Width; i += 4)
            {
                (picture.Pixels[i], picture.Pixels[i + 1], picture.Pixels[i + 2], picture.Pixels[i + 3]) =
                    ((byte)(shade.R * 255), (byte)(shade.G * 255), (byte)(shade.B * 255), 255);
            }
        }

        return picture;
    }

    /// <summary>
    /// Rarity counts from 0 and the pips are one more: rarity 2 gives three, at -0.12, 0 and 0.12,
    /// centred on the card.
    /// </summary>
    private static MeshBuilder Card(int rarity)
    {
        var colors = RarityColors.Of(rarity);
        var mesh = new MeshBuilder { Glow = 0.6f };
        // The layers are stacked towards the viewer, with the plate, the disc and the bars each
        // further forward, so that none is hidden by the one beneath.
        mesh.Box(Vector3.Zero, new(1, 1.4f, 0.02f), colors.Frame);
        mesh.Box(new(0, 0, 0.011f), new(0.88f, 1.28f, 0.01f), colors.Top);
        mesh.Add(mesh.Part().Loft(24, colors.Sun, new(0, 0.3f), new(0.01f, 0.3f)), new(0, 0.1f, 0.016f), pitch: 90);
        for (var i = 0; i < 4; i++)
            mesh.Box(new(0, -0.16f - 0.11f * i, 0.03f), new(0.7f - 0.13f * i, 0.035f, 0.01f), i % 2 == 0 ? colors.Bottom : colors.Sun);
        // As many pips as the card's face has.
        for (var i = 0; i <= rarity; i++)
            mesh.Add(mesh.Part().Box(Vector3.Zero, new(0.07f, 0.07f, 0.01f), colors.Sun), new(0.12f * (i - rarity / 2f), 0.53f, 0.03f), roll: 45);
        return mesh;
    }
}
