/*
 * Puts together man-made things from simple solids, in meshes that the caller hands over. Lamp
 * alone takes a whole cell, because a lit post and a dead one go into different meshes, and its
 * light goes into a third that the caller chooses. Directions such as towards and along are
 * expected at length 1, since they are multiplied by metres. Shape and paint are drawn from the
 * caller's dice, while lamps and fences follow from their arguments alone.
 */
namespace Ashmere.Map.Features;

using static Ashmere.Map.Features.SolidMesh;

/// <summary>What people built and left: lamps, fences, cars, boats, and the roofs of drowned villages.</summary>
internal static class Remains
{
    /// <summary>How far they reach from their middle.</summary>
    public const float HalfBoat = 4, HalfRoof = 7.5f;

    private static readonly Color s_post = Color.Hex("#33424A"), s_glass = Color.Hex("#2C3B42"), s_overgrown = Color.Hex("#7E9A5A");

    /// <param name="towards">From the post to the street.</param>
    /// <param name="height">Low lamps have no arm.</param>
    public static void Lamp(DetailCell cell, SolidMesh light, Vector2 place, Vector2 towards, float height, bool lit)
    {
        const float arm = 1.7f, aboveGround = 0.4f;
        // Heights of 7 and 8.4 get an arm, 4.2 does not; without one the head sits on the post
        // itself.
        var tall = height > 5;
        var head = place + towards * (tall ? arm : 0);
        var lamp = lit ? cell.Lamps : cell.Thin;
        lamp.Spin(place, 3, 0.5f, (0, 0.22f, s_post), (height, 0.16f, s_post));
        if (tall)
        {
            // Seen from above, a flat strip is arm enough.
            var aside = new Vector2(-towards.Y, towards.X) * 0.13f;
            lamp.Flat(s_post, height, place - aside, head - aside, head + aside, place + aside);
        }

        // A dead lamp with a bright head would look like a fault.
        lamp.Spin(head, 3, 0.4f, (height - 0.7f, 0, lit ? Color.White : s_post), (height, 0.75f, lit ? Color.White : s_post), (height + 0.35f, 0, s_post));
        if (!lit)
            return;
        // The pool of light grows with a tall lamp: 7 high gives a radius of about 9.5. The three
        // discs below overlap, so the middle is covered three times and the outer rim once.
        var radius = tall ? height * 1.36f : 6.5f;
        light.Disc(head, radius, aboveGround, 10, Color.White);
        light.Disc(head, radius * 0.7f, aboveGround, 8, Color.White);
        light.Disc(head, radius * 0.4f, aboveGround, 6, Color.White);
        // A halo, which keeps far lamps in sight.
        foreach (var size in (ReadOnlySpan<float>)[1.7f, 0.95f])
            light.Spin(
                head, 6, 0, (height - size, 0, Color.White), (height - size / 2, size * 0.87f, Color.White), (height + size / 2, size * 0.87f, Color.White),
                (height + size, 0, Color.White));
    }

    /// <summary>Boards with gaps between them, seen from both sides.</summary>
    public static void Fence(SolidMesh mesh, Vector2 a, Vector2 b, Color ink)
    {
        const float every = 2.4f, board = 0.72f, height = 1.15f;
        // Rounding down stretches the boards to fit: 10 m gives 4 boards of 1.8 m with gaps of 0.7
        // m. The minimum of 1 keeps a short fence from vanishing and the divisions below from a
        // zero.
        var count = Math.Max((int)(Vector2.Distance(a, b) / every), 1);
        for (var i = 0; i < count; i++)
        {
            Vector2 from = Vector2.Lerp(a, b, (float)i / count), to = Vector2.Lerp(a, b, (i + board) / count);
            // The second board of three slopes down to three quarters at its far end. The wall for
            // the back swaps the ends and the heights together, or the two sides would not match.
            var top = height * (i % 3 == 1 ? 0.75f : 1);
            mesh.Wall(from, to, 0, height, top, ink);
            mesh.Wall(to, from, 0, top, height, ink);
        }
    }

    public static void Car(SolidMesh mesh, Vector2 place, Vector2 along, Dice dice)
    {
        var paint = dice.Pick(Color.Hex("#B9604A"), Color.Hex("#4F8C88"), Color.Hex("#D8CBB0"), Color.Hex("#8A8F84"));
        var top = dice.Next() < 0.4f ? s_overgrown : paint;
        // The cabin starts at 1.05, where the body ends; change both numbers together.
        mesh.Box(place, along, new Vector2(2.45f, 1.05f), 0.25f, 1.05f, paint, top);
        mesh.Box(place - along * 0.3f, along, new Vector2(1.2f, 0.85f), 1.05f, 1.8f, s_glass, top);
    }

    public static void Boat(SolidMesh mesh, Vector2 place, float turn, Dice dice)
    {
        (var sin, var cos) = MathF.SinCos(turn);
        Vector2 along = new(cos, sin), across = new(-sin, cos);
        Color hull = dice.Pick(Color.Hex("#C8553A"), Color.Hex("#E8DCC2"), Color.Hex("#3E7C86")), deck = Color.Hex("#8A6A4C");
        // X runs along the boat with the bow at 3.6, Y across it. The corners go round in order,
        // as the walls join each to the next and the last to the first.
        ReadOnlySpan<Vector2> plan = [new(-2.6f, -0.8f), new(1.2f, -1.1f), new(3.6f, 0), new(1.2f, 1.1f), new(-2.6f, 0.8f)];
        Span<Vector2> rim = stackalloc Vector2[plan.Length];
        for (var i = 0; i < rim.Length; i++)
            rim[i] = place + along * plan[i].X + across * plan[i].Y;
        for (var i = 0; i < rim.Length; i++)
            mesh.Wall(rim[i], rim[(i + 1) % rim.Length], 0, 0.95f, hull);
        // The deck lies 0.05 below the top of the hull, which leaves a low edge around it.
        mesh.Flat(deck, 0.9f, rim);
        if (dice.Next() > 0.35f)
            return;
        // About a third of the boats carry a sail: one triangle from the deck, its top leaning 0.7
        // sideways and its end 2.8 towards the stern.
        Vector3 mast = At(place + along * 0.6f, 0.9f), top = mast + new Vector3(across.X * 0.7f, 7.5f, across.Y * 0.7f),
            end = mast + new Vector3(along.X * -2.8f, 0.9f, along.Y * -2.8f);
        var sail = Color.Hex("#EFE3CB");
        mesh.Face(mast, top, end, sail);
        mesh.Face(mast, end, top, sail);
    }

    /// <summary>The top of a house that the water took.</summary>
    public static void DrownedRoof(SolidMesh mesh, Vector2 place, Vector2 along, Dice dice)
    {
        var roof = dice.Pick(Color.Hex("#9C5F4E"), Color.Hex("#62807E"), Color.Hex("#B3A68C"));
        // The largest draws, 6 and 4.2, have a diagonal of about 7.3, which HalfRoof still covers;
        // it has to grow with these ranges.
        mesh.Gable(place, along, new Vector2(dice.Next(4, 6), dice.Next(3, 4.2f)), 0, dice.Next(1.6f, 3.6f), Color.Hex("#CDBE9F"), roof);
    }
}
