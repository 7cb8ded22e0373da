/*
 * Paints a wide, flat landscape for each season from a table of colours and drawing steps.
 * `Picture` looks the season up, lays the sky and two ranges of hills from `Ridge`, and then runs
 * the season's own steps, such as `Reeds` or `Houses`, most of which spread their things over the
 * width with `Places`. Positions count from the upper left, so a larger Y lies lower. One seeded
 * `Random` is passed through these steps, so the order of the draws shapes the picture: a draw
 * added or removed shifts those that follow.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;

/// <summary>The land behind the guild's board, by the season: wide enough for any window, and quiet enough for words.</summary>
internal static class SeasonGrounds
{
    /// <summary>
    /// `SeasonLand` takes its two heights from this as well: 600, or 1320 where the window is wide.
    /// </summary>
    public const int Height = 600;

    private const int Width = 3240;

    private static readonly Color s_snow = Color.Hex("#C9DCE0"), s_rot = Color.Hex("#B4473C"), s_gold = Color.Hex("#E5B04C"), s_bark = Color.Hex("#2A2A30");

    /// <summary>Sky from top to horizon, the far hills, the near ones with their lit slopes, and what only this season has.</summary>
    private static readonly Dictionary<string, (string Top, string Low, string Far, string Near, string Lit, Action<Paper, Random>[] Dress)> s_seasons = new()
    {
        ["Winter"] = ("#16324A", "#56809A", "#44697E", "#294B5E", "#6F94A3",
        [
            (paper, chance) => Firs(paper, chance, "#183643", 30),
            (paper, chance) => Dots(paper, chance, s_snow, 90, 3.5f, 0, 230)
        ]),
        ["Thaw"] = ("#1F4650", "#A07A7C", "#5C6F78", "#2E626B", "#3B737B", [(paper, chance) => Floes(paper, chance, "#A9C6C6")]),
        ["HighWater"] = ("#1C3F4C", "#5E8A8C", "#3C6468", "#245663", "#2E6571", [Posts, (paper, chance) => Floes(paper, chance, "#3F7A84")]),
        ["Reeds"] = ("#1F4A50", "#8C8A5E", "#4F6650", "#31504A", "#3D5F54", [Reeds]),
        ["Larks"] = ("#1D4C5E", "#588883", "#3E6A55", "#285345", "#3C684C", [(paper, chance) => Birds(paper, chance, 26, 60, 280)]),
        ["Mayflies"] = ("#2B3A5A", "#94644F", "#4D4955", "#2C424A", "#384F54", [Reeds, (paper, chance) => Dots(paper, chance, s_gold, 110, 4, 120, 370)]),
        ["Harvest"] = ("#3A3F52", "#9C6238", "#69492F", "#54402A", "#70562E", [Sheaves]),
        ["Frost"] = ("#28384F", "#74718C", "#4C556E", "#344459", "#657A8B", [(paper, chance) => Trees(paper, chance, null)]),
        ["Catkins"] = ("#21505A", "#6B8862", "#45634B", "#2E4C3D", "#3C5C46", [(paper, chance) => Trees(paper, chance, s_gold)]),
        ["Swallows"] = ("#1F4C66", "#5F8A8E", "#3C6262", "#264E4E", "#315C56", [(paper, _) => Wires(paper), (paper, chance) => Birds(paper, chance, 16, 40, 200)]),
        ["Mushrooms"] = ("#1E3B3C", "#6A6E4C", "#3F523C", "#2B3F34", "#37503C", [(paper, chance) => Firs(paper, chance, "#1B3130", 44), Mushrooms]),
        ["LongNights"] = ("#0E1830", "#35466E", "#26335A", "#182343", "#243158",
        [
            (paper, chance) => Dots(paper, chance, s_snow, 150, 2.6f, 0, 270),
            (paper, chance) => Houses(paper, chance, Color.Hex("#141C36"))
        ]),
        ["Cranes"] = ("#34455A", "#9A6E5A", "#56545A", "#3A4748", "#475552", [Cranes]),
        ["Strawberries"] = ("#1F5058", "#5A8E70", "#3A6B50", "#24523C", "#2F6344",
        [
            (paper, chance) => Dots(paper, chance, Color.Hex("#DCE6D2"), 90, 6, 345, 600),
            (paper, chance) => Dots(paper, chance, Color.Hex("#C24A40"), 150, 9, 345, 600)
        ]),
        ["Rowan"] = ("#2B4458", "#946A48", "#585042", "#3D4536", "#4E553C", [(paper, chance) => Trees(paper, chance, s_rot)]),
        ["FirstSnow"] = ("#22384C", "#7E90A0", "#5A6E7E", "#3C5262", "#8CA3AE",
        [
            (paper, chance) => Houses(paper, chance, Color.Hex("#2C3C4A")),
            (paper, chance) => Dots(paper, chance, s_snow, 60, 5, 0, 240)
        ]),
    };

    /// <summary>
    /// The names that `Picture` can draw; any other throws when the table is read.
    /// </summary>
    public static IEnumerable<string> Names => s_seasons.Keys;

    public static Picture Picture(string season) => Paper.Picture($"Ground{season}", Width, Height, paper =>
    {
        (var top, var low, var far, var near, var lit, var dress) = s_seasons[season];
        // The seed is the length of the name, so a season looks the same in each run. "Reeds" and
        // "Larks" both give 5 and therefore share their ridges, which take the first draws.
        var chance = new Random(season.Length);
        // The sky reaches down to 380, while the far ridge sinks to 334 at most, so the hills
        // cover the sky's lower edge.
        paper.Sky(Color.Hex(top), Color.Hex(low), Width, 0, 380);
        paper.Hill(Color.Hex(far), Color.Lerp(Color.Hex(far), Color.Hex(low), 0.25f), Height, 56, Ridge(chance, 290, 44, 210));
        paper.Hill(Color.Hex(near), Color.Hex(lit), Height, 14, Ridge(chance, 350, 24, 260));
        foreach (var part in dress)
            part(paper, chance);
    }, sharpness: 2f / 3);

    /// <summary>
    /// Even points are pushed down and odd ones up, by half to the whole of `rise`: with 290 and 44
    /// they lie at 312 to 334 and 246 to 268 in turn. The two extra points carry the line past the
    /// right edge: a step of 210 gives 17 points, the last at 3360 for a width of 3240.
    /// </summary>
    private static Vector2[] Ridge(Random chance, float top, float rise, float step) =>
        [.. Enumerable.Range(0, (int)(Width / step) + 2).Select(i => new Vector2(i * step, top + (i % 2 == 0 ? rise : -rise) * (0.5f + chance.NextSingle() / 2)))];

    /// <summary>Places side by side, none where the last one was.</summary>
    private static IEnumerable<float> Places(Random chance, int count)
    {
        // A count of 15 gives steps of 216. Each place falls between 0.2 and 0.8 of its own step,
        // so neighbours stay at least 86 apart. A number is drawn only when the caller's loop asks
        // for the next place, so these draws alternate with those in the loop's body; collecting
        // the places first would change the pictures.
        var step = (float)Width / count;
        for (var i = 0; i < count; i++)
            yield return (i + 0.2f + 0.6f * chance.NextSingle()) * step;
    }

    private static void Dots(Paper paper, Random chance, Color ink, int count, float radius, float top, float foot)
    {
        // Sizes run from 0.6 to 1.2 of `radius`: 5 gives 3 to 6.
        foreach (var x in Places(chance, count))
            paper.Disc(ink, new(x, float.Lerp(top, foot, chance.NextSingle())), radius * (0.6f + 0.6f * chance.NextSingle()), 6);
    }

    private static void Firs(Paper paper, Random chance, string ink, int count)
    {
        Color shade = Color.Hex(ink), light = shade.Shade(1.35f);
        foreach (var x in Places(chance, count))
        {
            float height = 70 + 90 * chance.NextSingle(), foot = 385 + 20 * chance.NextSingle();
            for (var i = 0; i < 3; i++)
            {
                // Three triangles, the lowest first, each narrower and starting below the tip of
                // the last, so no gap shows. With a height of 100 and a foot at 400 they stand on
                // 400, 373 and 346 and end at 354, 327 and 300; the last tip is exactly the height
                // above the foot, as 2 * 0.27 + 0.46 = 1.
                float low = foot - i * height * 0.27f, wide = height * (0.26f - 0.055f * i), tip = low - height * 0.46f;
                paper.Lay(shade, new(x, tip), new(x + wide, low), new(x - wide, low)).Lay(light, new(x, tip), new(x - wide * 0.2f, low), new(x - wide, low));
            }
        }
    }

    /// <param name="bloom">What hangs on them, or null in the cold.</param>
    private static void Trees(Paper paper, Random chance, Color? bloom)
    {
        // The board's name and time stand left and right of the one in the middle.
        foreach (var x in Places(chance, 15).Where(x => x is < 1090 or > 2150).Append(1736))
        {
            // The places between 1090 and 2150 are left out, yet each has used up its number by
            // then. The one at 1736 is added by hand and comes last.
            float foot = 390 + 20 * chance.NextSingle(), height = 150 + 60 * chance.NextSingle();
            Stroke(paper, s_bark, new(x, foot), new(x + 4, foot - height), 9, 2);
            for (var i = 0; i < 9; i++)
            {
                // Branches go right and left in turn, from 0.34 of the height up to about 0.87,
                // and shrink from 0.44 of it to 0.15, which gives the crown its shape.
                Vector2 from = new(x + 2, foot - height * (0.34f + 0.066f * i)), to = from + new Vector2((i % 2 == 0 ? 1 : -1) * height * (0.44f - 0.036f * i), -height * 0.2f);
                Stroke(paper, s_bark, from, to, 4, 1.5f);
                if (bloom is not { } ink)
                    continue;
                // Four discs at 0.4, 0.6, 0.8 and the very end of the branch, 6 lower so that they
                // hang from it.
                for (var j = 0; j < 4; j++)
                    paper.Disc(ink.Shade(0.8f + 0.25f * chance.NextSingle()), Vector2.Lerp(from, to, 0.4f + 0.2f * j) + new Vector2(0, 6), 6.5f, 7);
            }
        }
    }

    private static void Reeds(Paper paper, Random chance)
    {
        foreach (var x in Places(chance, 120))
        {
            float height = 60 + 120 * chance.NextSingle(), lean = 26 * chance.NextSingle() - 6;
            Vector2 foot = new(x, 410), tip = new(x + lean, 410 - height);
            Stroke(paper, Color.Hex("#263F38"), foot, tip, 4, 2);
            // Only reeds taller than 110, of 60 to 180, carry a head; it covers the stem from 0.74
            // to 0.95 and lets the tip show.
            if (height > 110)
                Stroke(paper, Color.Hex("#6A4A34"), Vector2.Lerp(foot, tip, 0.74f), Vector2.Lerp(foot, tip, 0.95f), 11, 9);
        }
    }

    private static void Sheaves(Paper paper, Random chance)
    {
        paper.Disc(Color.Hex("#D9924C"), new(1790, 212), 62);
        foreach (var x in Places(chance, 22))
        {
            float size = 40 + 22 * chance.NextSingle(), foot = 392 + 30 * chance.NextSingle();
            // Stalks, ears and band meet at the waist, one `size` above the foot. With a size of
            // 50 and a foot at 400 the waist is at 350 and the ears end at 315; the band runs from
            // 354 to 346 and is laid last to cover the seam.
            paper.Lay(Color.Hex("#B98A3E"), new(x - size * 0.5f, foot), new(x - size * 0.14f, foot - size), new(x + size * 0.14f, foot - size), new(x + size * 0.5f, foot))
                .Lay(
                    Color.Hex("#D3A550"), new(x - size * 0.14f, foot - size), new(x - size * 0.46f, foot - size * 1.7f),
                    new(x + size * 0.46f, foot - size * 1.7f), new(x + size * 0.14f, foot - size))
                .Lay(
                    s_rot, new(x - size * 0.17f, foot - size * 0.92f), new(x - size * 0.17f, foot - size * 1.08f), new(x + size * 0.17f, foot - size * 1.08f),
                    new(x + size * 0.17f, foot - size * 0.92f));
        }
    }

    private static void Floes(Paper paper, Random chance, string ink)
    {
        foreach (var x in Places(chance, 40))
        {
            // The lower a floe lies, the nearer it seems, so it grows with Y: half its width is
            // 43.5 at 375 and 138.5 at 565.
            float y = 375 + 190 * chance.NextSingle(), wide = 26 + (y - 340) * 0.5f, high = wide * 0.17f;
            paper.Lay(
                Color.Hex(ink), new(x - wide, y), new(x - wide * 0.5f, y - high), new(x + wide * 0.6f, y - high * 0.8f), new(x + wide, y),
                new(x + wide * 0.3f, y + high), new(x - wide * 0.6f, y + high * 0.7f));
        }
    }

    /// <summary>Of fences that stand in the water.</summary>
    private static void Posts(Paper paper, Random chance)
    {
        foreach (var x in Places(chance, 36))
        {
            var height = 34 + 34 * chance.NextSingle();
            Stroke(paper, Color.Hex("#33424A"), new(x, 392), new(x + 10 * chance.NextSingle() - 5, 392 - height), 10, 8);
        }

        // One rail for the whole width, after the posts. Even the shortest post, 34 high, ends at
        // 358, so the rail at 372 to 366 crosses them all.
        Stroke(paper, Color.Hex("#33424A"), new(0, 372), new(Width, 366), 4, 4);
    }

    private static void Birds(Paper paper, Random chance, int count, float top, float foot)
    {
        foreach (var x in Places(chance, count))
            Bird(paper, new(x, float.Lerp(top, foot, chance.NextSingle())), 16 + 16 * chance.NextSingle());
    }

    private static void Bird(Paper paper, Vector2 at, float size)
    {
        var ink = Color.Hex("#14303A");
        // Two wings that meet in `at`, each a thin triangle: with a size of 20 the tips lie 20
        // aside and 10 up.
        paper.Lay(ink, at, at + new Vector2(-size, -size * 0.5f), at + new Vector2(-size * 0.3f, -size * 0.36f))
            .Lay(ink, at, at + new Vector2(size, -size * 0.5f), at + new Vector2(size * 0.3f, -size * 0.36f));
    }

    /// <summary>In wedges, as they leave.</summary>
    private static void Cranes(Paper paper, Random chance)
    {
        Reeds(paper, chance);
        foreach (var x in Places(chance, 6))
        {
            // Eight birds to a wedge. The one at `i` = 0 leads on the left, four trail above and
            // three below it, each 40 further right and 17 further up or down.
            var y = 120 + 90 * chance.NextSingle();
            for (var i = -4; i <= 3; i++)
                Bird(paper, new(x + Math.Abs(i) * 40, y + i * 17), 17);
        }
    }

    private static void Wires(Paper paper)
    {
        var ink = Color.Hex("#1C3A44");
        // Seven poles, from 60 to 3180; the wire of the last runs on past the right edge. Nothing
        // here is left to chance.
        for (float x = 60; x < Width; x += 520)
        {
            Stroke(paper, ink, new(x, 400), new(x, 190), 10, 8);
            Stroke(paper, ink, new(x - 34, 206), new(x + 34, 206), 6, 6);
            for (var i = 0; i < 8; i++)
            {
                Vector2 from = Sag(i / 8f), to = Sag((i + 1) / 8f);
                Stroke(paper, ink, from, to, 2.5f, 2.5f);
                // They sit close together, and leave one half free.
                if (i is > 3 and < 7)
                    paper.Lay(ink, from + new Vector2(-5, 2), from + new Vector2(-6, -14), from + new Vector2(0, -21), from + new Vector2(6, -14), from + new Vector2(0, 14));
            }

            // Ends at the height of the crossbars, 206, for a share of 0 or 1, and hangs lowest
            // halfway, at 206 + 110 * 0.25 = 233.5. Eight straight pieces stand in for the curve.
            Vector2 Sag(float share) => new(x + 520 * share, 206 + 110 * share * (1 - share));
        }
    }

    private static void Mushrooms(Paper paper, Random chance)
    {
        foreach (var x in Places(chance, 34))
        {
            float size = 15 + 15 * chance.NextSingle(), foot = 396 + 24 * chance.NextSingle();
            // The stem goes in first and reaches 1.3 sizes up, while the cap begins at 1, so the
            // cap hides the stem's upper end.
            Stroke(paper, Color.Hex("#C9BFA6"), new(x, foot), new(x, foot - size * 1.3f), size * 0.5f, size * 0.4f);
            paper.Lay(
                s_rot, new(x - size, foot - size), new(x - size * 0.7f, foot - size * 1.7f), new(x, foot - size * 2.1f),
                new(x + size * 0.7f, foot - size * 1.7f), new(x + size, foot - size));
        }
    }

    private static void Houses(Paper paper, Random chance, Color wall)
    {
        foreach (var x in Places(chance, 19))
        {
            float wide = 40 + 26 * chance.NextSingle(), foot = 400, eaves = foot - 52 - 30 * chance.NextSingle();
            paper.Lay(wall, new(x - wide, foot), new(x - wide, eaves), new(x + wide, eaves), new(x + wide, foot))
                .Lay(wall.Shade(1.5f), new(x - wide - 8, eaves), new(x, eaves - wide * 0.75f), new(x + wide + 8, eaves));
            // About two houses in three have a lit window. It ends 38 below the eaves, and walls
            // are at least 52 high, so it fits in each.
            if (chance.Next(3) > 0)
                paper.Lay(s_gold, new(x - 10, eaves + 38), new(x - 10, eaves + 14), new(x + 10, eaves + 14), new(x + 10, eaves + 38));
        }
    }

    /// <summary>
    /// A line as a four-cornered shape that may taper: from (0, 0) to (10, 0) with widths 4 and 2
    /// it has corners at Y -2 and 2, then 1 and -1. The two points must differ, since a vector of
    /// no length can't be normalized and gives NaN.
    /// </summary>
    private static void Stroke(Paper paper, Color ink, Vector2 from, Vector2 to, float width, float endWidth)
    {
        Vector2 along = Vector2.Normalize(to - from), aside = new(-along.Y, along.X);
        paper.Lay(ink, from - aside * width / 2, from + aside * width / 2, to + aside * endWidth / 2, to - aside * endWidth / 2);
    }
}
