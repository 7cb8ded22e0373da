/*
 * Describes each weapon as data: delegates that draw the fixed body and the moving parts, and the
 * points where hands, shots and cases belong. WeaponModel calls the delegates with the look
 * itself, so inks are read only then, and a copy made by "with" recolours the same shapes. Body,
 * parts and points share one space, z ahead and y up, and WeaponModel shifts it all by minus Grip.
 * Parts are drawn where they rest, since WeaponMotion moves them from there. Callers get a look
 * through Of, by name first and then by class.
 */
using System.Numerics;
using Ashmere.Content.Shapes;
using Ashmere.Model.Content;
using static Korvane.Engine.Color;

namespace Ashmere.Content.Weapons;

/// <summary>
/// One look for each class of weapon, and the named ones that differ from it. One more weapon is one more entry in
/// <see cref="Named"/>: other inks on a known body, or a body of its own.
/// </summary>
public static class WeaponLooks
{
    /// <summary>
    /// Besides its own class, this serves any class that Of doesn't list, and it is the base of the
    /// flare gun. The magazine is centred on the lower end of the stock box, y -0.15, and is a
    /// little narrower, so only its lower half shows until it drops out.
    /// </summary>
    public static readonly WeaponLook Pistol = new(WeaponClass.Pistol, static (mesh, look) =>
    {
        mesh.Box(new(0, -0.02f, 0.07f), new(0.03f, 0.035f, 0.17f), look.Frame);
        mesh.Box(new(0, -0.085f, -0.01f), new(0.03f, 0.13f, 0.05f), look.Stock);
        mesh.Box(new(0, -0.05f, 0.06f), new(0.012f, 0.012f, 0.07f), look.Frame);
        // Begins just inside the slide, whose front is at 0.1 + 0.23 / 2 = 0.215, so no gap shows
        // at rest, and ends just short of Muzzle at 0.24.
        mesh.Limb(new(0, 0.02f, 0.21f), new(0, 0.02f, 0.235f), 0.012f, 0.012f, look.Frame, 7);
    })
    {
        // Lies inside the stock box, which spans y -0.15 to -0.02. This point becomes the weapon's
        // origin, so changing it shifts the whole pistol in the hand.
        Grip = new(0, -0.075f, -0.01f),
        Support = new(-0.02f, -0.085f, 0.005f),
        Muzzle = new(0, 0.02f, 0.24f),
        EjectPort = new(0.02f, 0.03f, 0.08f),
        Slide = static (mesh, look) =>
        {
            mesh.Box(new(0, 0.02f, 0.1f), new(0.034f, 0.045f, 0.23f), look.Metal);
            // The two ridges on top belong to the slide and not to the body, so that they run back
            // with it.
            mesh.Box(new(0, 0.05f, 0.2f), new(0.008f, 0.014f, 0.02f), look.Frame);
            mesh.Box(new(0, 0.05f, 0), new(0.02f, 0.014f, 0.016f), look.Frame);
        },
        Magazine = static (mesh, look) => mesh.Box(new(0, -0.15f, -0.01f), new(0.026f, 0.02f, 0.042f), look.Frame),
    };

    public static readonly WeaponLook Shotgun = new(WeaponClass.Shotgun, static (mesh, look) =>
    {
        Barrel(mesh, look, 0.2f, 0.78f, 0.019f, 0.03f);
        // The moving slide is a sleeve around this tube: both are centred on y -0.012, and the
        // sleeve is 0.05 high against the tube's 0.038. Move one and the other has to follow, or
        // the tube breaks through the sleeve.
        mesh.Limb(new(0, -0.012f, 0.2f), new(0, -0.012f, 0.7f), 0.019f, 0.019f, look.Frame, 7);
        mesh.Box(new(0, 0, 0.08f), new(0.05f, 0.09f, 0.28f), look.Frame);
        // Boxes are given by centre and full size, and neighbours overlap along z so that no gap
        // shows. This one spans -0.24 to -0.04, the frame before it starts at -0.06, and the next
        // box behind it reaches forward to -0.21.
        mesh.Box(new(0, -0.035f, -0.14f), new(0.042f, 0.075f, 0.2f), look.Stock);
        mesh.Box(new(0, -0.065f, -0.3f), new(0.044f, 0.12f, 0.18f), look.Stock);
        // Slightly wider and higher than the stock it overlaps, so that their faces don't lie in
        // the same plane.
        mesh.Box(new(0, -0.065f, -0.395f), new(0.046f, 0.124f, 0.02f), Inks.Ink);
        mesh.Box(new(0, 0.055f, 0.76f), new(0.01f, 0.018f, 0.02f), Inks.Lantern);
        // The one place where the shotgun uses Accent. It stands out from the frame, whose side is
        // at x 0.025, as far as 0.036.
        mesh.Box(new(0.03f, 0, 0.09f), new(0.012f, 0.04f, 0.16f), look.Accent);
    })
    {
        Grip = new(0, -0.045f, -0.1f),
        Support = new(0, -0.03f, 0.46f),
        Muzzle = new(0, 0.03f, 0.79f),
        EjectPort = new(0.03f, 0.01f, 0.1f),
        Slide = static (mesh, look) => mesh.Box(new(0, -0.012f, 0.46f), new(0.056f, 0.05f, 0.2f), look.Stock),
    };

    /// <summary>
    /// The slide is a bent handle that thickens to a knob at its last knot. Its root at x 0.02 is
    /// inside the frame, whose side is at 0.025. When WeaponMotion pulls it back by 0.05, the root
    /// goes from z -0.04 to -0.09 and is still hidden, because the frame ends at -0.12.
    /// </summary>
    public static readonly WeaponLook Rifle = new(WeaponClass.Rifle, static (mesh, look) =>
    {
        Barrel(mesh, look, 0.25f, 0.95f, 0.014f, 0.02f);
        mesh.Box(new(0, 0, 0.05f), new(0.05f, 0.09f, 0.34f), look.Frame);
        mesh.Box(new(0, -0.005f, 0.42f), new(0.048f, 0.058f, 0.42f), look.Stock);
        mesh.Box(new(0, -0.045f, -0.2f), new(0.042f, 0.08f, 0.2f), look.Stock);
        mesh.Box(new(0, -0.07f, -0.36f), new(0.044f, 0.13f, 0.2f), look.Stock);
        mesh.Box(new(0, 0.052f, 0.05f), new(0.02f, 0.02f, 0.16f), Inks.Ink);
        mesh.Limb(new(0, 0.095f, -0.06f), new(0, 0.095f, 0.2f), 0.027f, 0.03f, look.Frame, 8);
        mesh.Limb(new(0, 0.095f, 0.2f), new(0, 0.095f, 0.24f), 0.036f, 0.036f, Inks.Brass, 8);
    })
    {
        Grip = new(0, -0.055f, -0.14f),
        Support = new(0, -0.035f, 0.4f),
        Muzzle = new(0, 0.02f, 0.96f),
        EjectPort = new(0.03f, 0.02f, 0.02f),
        Slide = static (mesh, look) => mesh.Tube(
            5, look.Metal, new(new(0.02f, 0.015f, -0.04f), 0.008f), new(new(0.055f, 0.005f, -0.05f), 0.008f), new(new(0.062f, 0, -0.052f), 0.014f)),
        Magazine = static (mesh, look) => mesh.Box(new(0, -0.1f, 0.08f), new(0.036f, 0.13f, 0.07f), look.Frame),
    };

    /// <summary>
    /// Nothing drawn here reads Stock: the handle is always Ink, and the rod and plate behind the
    /// frame take Metal. A named variant therefore changes its colours through Metal, Frame and
    /// Accent.
    /// </summary>
    public static readonly WeaponLook Smg = new(WeaponClass.SMG, static (mesh, look) =>
    {
        Barrel(mesh, look, 0.16f, 0.36f, 0.014f, 0.01f);
        mesh.Box(new(0, 0, 0.03f), new(0.05f, 0.08f, 0.3f), look.Frame);
        mesh.Box(new(0, -0.09f, -0.06f), new(0.034f, 0.12f, 0.05f), Inks.Ink);
        mesh.Box(new(0, 0.01f, -0.2f), new(0.012f, 0.014f, 0.2f), look.Metal);
        mesh.Box(new(0, -0.03f, -0.3f), new(0.026f, 0.11f, 0.016f), look.Metal);
        mesh.Box(new(0, -0.03f, 0.2f), new(0.056f, 0.05f, 0.08f), look.Accent);
    })
    {
        Grip = new(0, -0.08f, -0.06f),
        Support = new(0, -0.05f, 0.2f),
        Muzzle = new(0, 0.01f, 0.37f),
        EjectPort = new(0.03f, 0.03f, 0.05f),
        Slide = static (mesh, look) => mesh.Box(new(0, 0.05f, 0.03f), new(0.03f, 0.02f, 0.24f), look.Metal),
        Magazine = static (mesh, look) => mesh.Box(new(0, -0.13f, 0.1f), new(0.034f, 0.2f, 0.05f), look.Metal),
    };

    /// <summary>
    /// The magazine is built around zero in a part of its own and only then put in place, so that
    /// the pitch of -14 tilts it about its own middle and not about the weapon's origin.
    /// </summary>
    public static readonly WeaponLook Assault = new(WeaponClass.Assault, static (mesh, look) =>
    {
        Barrel(mesh, look, 0.42f, 0.66f, 0.013f, 0.022f);
        // A wider sleeve over the end of the barrel, radius 0.02 against 0.013. It runs on to z
        // 0.68, so Muzzle is at 0.69 and not just past the barrel's own end at 0.66.
        mesh.Limb(new(0, 0.022f, 0.6f), new(0, 0.022f, 0.68f), 0.02f, 0.02f, look.Frame, 6);
        mesh.Box(new(0, 0, 0.04f), new(0.05f, 0.09f, 0.34f), look.Frame);
        mesh.Box(new(0, 0.008f, 0.32f), new(0.056f, 0.062f, 0.22f), look.Accent);
        mesh.Box(new(0, -0.1f, -0.09f), new(0.034f, 0.12f, 0.05f), Inks.Ink);
        mesh.Box(new(0, -0.01f, -0.2f), new(0.03f, 0.05f, 0.16f), look.Frame);
        mesh.Box(new(0, -0.04f, -0.32f), new(0.04f, 0.14f, 0.12f), look.Stock);
        mesh.Box(new(0, 0.075f, 0.06f), new(0.02f, 0.02f, 0.24f), look.Metal);
        mesh.Box(new(0, 0.07f, 0.4f), new(0.012f, 0.06f, 0.02f), look.Metal);
    })
    {
        Grip = new(0, -0.085f, -0.09f),
        Support = new(0, -0.03f, 0.32f),
        Muzzle = new(0, 0.022f, 0.69f),
        EjectPort = new(0.03f, 0.02f, 0.05f),
        Slide = static (mesh, look) => mesh.Box(new(0.032f, 0.025f, 0), new(0.016f, 0.016f, 0.06f), look.Metal),
        Magazine = static (mesh, look) => mesh.Add(mesh.Part().Box(Vector3.Zero, new(0.034f, 0.2f, 0.07f), look.Metal, taper: 0.9f), new(0, -0.13f, 0.11f), pitch: -14),
    };

    public static readonly WeaponLook Lmg = new(WeaponClass.LMG, static (mesh, look) =>
    {
        Barrel(mesh, look, 0.3f, 0.86f, 0.02f, 0.02f);
        mesh.Box(new(0, 0, 0.06f), new(0.07f, 0.12f, 0.44f), look.Frame);
        mesh.Box(new(0, -0.02f, 0.4f), new(0.06f, 0.07f, 0.26f), look.Accent.Dark());
        mesh.Box(new(0, -0.04f, -0.26f), new(0.05f, 0.12f, 0.24f), Inks.Ink);
        mesh.Box(new(0, -0.11f, -0.08f), new(0.036f, 0.12f, 0.05f), Inks.Ink);
        mesh.Box(new(0, 0.1f, 0.06f), new(0.02f, 0.03f, 0.2f), look.Metal);
        // The two legs mirror each other in x. They start at y 0, the underside of the barrel,
        // whose axis is at 0.02 with a radius of 0.02.
        mesh.Limb(new(0, 0, 0.74f), new(0.09f, -0.2f, 0.7f), 0.009f, 0.009f, look.Metal, 4);
        mesh.Limb(new(0, 0, 0.74f), new(-0.09f, -0.2f, 0.7f), 0.009f, 0.009f, look.Metal, 4);
    })
    {
        // Replaces the record's default Ember. The box under the barrel and the magazine both
        // darken this ink, so one Accent gives two shades. The magazine spans x -0.14 to 0, away
        // from the slide and EjectPort on the other side.
        Accent = Inks.Mere,
        Grip = new(0, -0.1f, -0.08f),
        Support = new(0, -0.06f, 0.38f),
        Muzzle = new(0, 0.02f, 0.87f),
        EjectPort = new(0.04f, 0.02f, 0.05f),
        Slide = static (mesh, look) => mesh.Box(new(0.042f, 0.03f, 0.02f), new(0.02f, 0.02f, 0.07f), look.Metal),
        Magazine = static (mesh, look) => mesh.Box(new(-0.07f, -0.1f, 0.06f), new(0.14f, 0.14f, 0.17f), look.Accent.Dark(0.9f)),
    };

    public static readonly WeaponLook Bow = new(WeaponClass.Bow, static (mesh, look) =>
    {
        Span<Knot> knots = stackalloc Knot[11];
        // The index becomes a place from -1 to 1 along the bow, so 11 knots, the limit 10 and the
        // divisor 5 change together. Height grows evenly while depth falls with the square: i = 0
        // gives y -0.62, z -0.1 and radius 0.014, and i = 5 gives y 0, z 0.2 and radius 0.024.
        // WeaponModel.AddString ties the string to the tips at y ±0.62, z -0.1, so a new curve
        // needs new numbers there too.
        for (int i = 0; i <= 10; i++)
        {
            float along = (i - 5) / 5f;
            knots[i] = new Knot(new(0, along * 0.62f, 0.2f - 0.3f * along * along), 0.014f + 0.01f * (1 - MathF.Abs(along))) { Ink = i is 4 or 5 ? look.Accent : look.Stock };
        }

        mesh.Tube(6, look.Stock, knots);
    })
    {
        // The bow lies in the other hand; this one draws the string.
        Grip = new(0, 0, 0.2f),
        Support = new(0, 0, -0.22f),
        Muzzle = new(0, 0, 0.5f),
        Magazine = static (mesh, look) =>
        {
            // The magazine of a bow is its arrow. Its tail at z -0.22 is where Support lies and
            // where WeaponMotion.Draw puts the resting string, so these three numbers must stay
            // equal. The head ends at 0.5, the same as Muzzle.
            mesh.Limb(new(0, 0, -0.22f), new(0, 0, 0.42f), 0.006f, 0.006f, Inks.Bone, 5);
            mesh.Limb(new(0, 0, 0.42f), new(0, 0, 0.5f), 0.018f, 0.001f, look.Metal, 4);
            for (int i = 0; i < 3; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * 2.1f);
                // A triangle that leaves the shaft and returns to it. Steps of 2.1 radians are
                // close to a third of a turn, so the three stand evenly around: i = 1 puts the
                // outer corner near x -0.018, y 0.030.
                mesh.Sheet(look.Accent, new(0, 0, -0.08f), new(0.035f * cos, 0.035f * sin, -0.12f), new(0, 0, -0.2f));
            }
        },
    };

    public static readonly WeaponLook Axe = new(WeaponClass.Melee, static (mesh, look) =>
    {
        mesh.Limb(new(0, 0, -0.3f), new(0, 0, 0.34f), 0.017f, 0.015f, look.Stock, 7);
        mesh.Limb(new(0, 0, -0.3f), new(0, 0, -0.12f), 0.021f, 0.021f, Inks.Ink, 7);
        // From here the head gets thinner and longer towards the edge: 0.045, 0.03, then 0.012
        // wide, and 0.07, 0.1, then 0.17 long. Each box overlaps the one below it in y, and the
        // last is lightened to read as the edge.
        mesh.Box(new(0, 0.02f, 0.33f), new(0.045f, 0.13f, 0.07f), look.Metal);
        mesh.Box(new(0, 0.1f, 0.335f), new(0.03f, 0.1f, 0.1f), look.Metal);
        mesh.Box(new(0, 0.16f, 0.335f), new(0.012f, 0.07f, 0.17f), look.Metal.Light(0.5f));
        mesh.Box(new(0, -0.075f, 0.33f), new(0.03f, 0.07f, 0.04f), look.Metal);
    })
    {
        // Within the dark wrap, which covers z -0.3 to -0.12. Named looks that replace only Body
        // keep this point, so their bodies have to be drawn around the same handle.
        Grip = new(0, 0, -0.2f),
        Support = new(0, 0, -0.02f),
        Muzzle = new(0, 0.15f, 0.34f),
    };

    public static readonly WeaponLook Grenade = new(WeaponClass.Throwable, static (mesh, look) =>
    {
        mesh.Loft(8, look.Frame, new(-0.08f, 0.045f), new(-0.05f, 0.07f), new(0.05f, 0.07f), new(0.085f, 0.04f));
        // A band of radius 0.073 around a body of 0.07; at the same radius or less it would be
        // lost in the body's surface.
        mesh.Loft(8, look.Accent, new(-0.012f, 0.073f), new(0.014f, 0.073f));
        mesh.Limb(new(0, 0.08f, 0), new(0, 0.12f, 0), 0.026f, 0.026f, look.Metal, 7);
        mesh.Box(new(0.05f, 0.08f, 0), new(0.015f, 0.12f, 0.028f), look.Metal);
        mesh.Box(new(0.02f, 0.135f, 0), new(0.07f, 0.014f, 0.028f), look.Metal);
    })
    {
        Frame = Hex("#5E7A4C"),
        Accent = Inks.Lantern,
        Grip = new(0.01f, -0.075f, -0.05f),
    };

    /// <summary>
    /// Has to stay below the looks it copies: static fields are set in the order of the text, and a
    /// look declared further down would still be null here. Keys match by exact case, a null id
    /// throws, and a key written twice silently keeps the later entry. Setting Extras replaces the
    /// whole list, and WeaponModel runs it in the order given, after Body.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, WeaponLook> Named = new Dictionary<string, WeaponLook>
    {
        ["Lantern9"] = Pistol with { Accent = Inks.Lantern, Extras = [Fittings.Lamp] },
        ["Kingfisher"] = Pistol with { Metal = Hex("#3E7C86"), Stock = Hex("#C8553A"), Extras = [Fittings.Silencer] },
        ["Sexton"] = Pistol with { Metal = Hex("#4A4146"), Stock = Hex("#E8DCC2") },
        ["Curfew"] = Pistol with { Metal = Hex("#355C73"), Stock = Hex("#C9A15F") },
        ["Parson"] = Pistol with { Metal = Hex("#C99A45"), Frame = Hex("#3A3438"), Stock = Hex("#F3EBDA"), Extras = [Fittings.Silencer, Fittings.Lamp] },
        ["Hedgehog"] = Shotgun with { Extras = [Fittings.Spikes] },
        ["Gatepost"] = Shotgun with { Stock = Hex("#A98358"), Metal = Hex("#6E7E62") },
        ["Floodgate"] = Shotgun with { Metal = Hex("#3E7C86"), Stock = Hex("#6E7E62"), Accent = Inks.Lantern },
        ["Ploughman"] = Shotgun with { Stock = Hex("#B79A74"), Extras = [Fittings.Bayonet] },
        ["Breakwater"] = Shotgun with { Metal = Hex("#C99A45"), Stock = Hex("#355C73"), Frame = Hex("#2A3640"), Extras = [Fittings.Wrap, Fittings.Lamp] },
        ["Heron"] = Rifle with { Stock = Hex("#6E8A8C"), Accent = Inks.Bone },
        ["Sundial"] = Rifle with { Metal = Hex("#C8553A"), Stock = Hex("#E8DCC2") },
        ["Longmile"] = Rifle with { Stock = Hex("#553D7C"), Extras = [Fittings.Lamp] },
        ["Longshore"] = Rifle with { Extras = [Fittings.Silencer, Fittings.Wrap] },
        ["Ferryman"] = Rifle with { Stock = Hex("#3A3438"), Metal = Hex("#C99A45"), Extras = [Fittings.Bayonet] },
        ["Nettle"] = Smg with { Accent = Hex("#7DB08A"), Frame = Hex("#3B4A3E") },
        ["Gnat"] = Smg with { Accent = Hex("#E8DCC2"), Frame = Hex("#8A5A3C") },
        ["Magpie"] = Smg with { Frame = Hex("#1E2422"), Metal = Hex("#E8DCC2"), Extras = [Fittings.Silencer] },
        ["Turnstile"] = Smg with { Metal = Hex("#C99A45"), Frame = Hex("#B8483A"), Extras = [Fittings.Lamp] },
        ["Reedcutter"] = Smg with { Accent = Hex("#C9A15F"), Extras = [Fittings.Lamp, Fittings.Wrap] },
        ["Tidewatch"] = Assault with { Accent = Inks.Mere, Extras = [Fittings.Scope] },
        ["Causeway"] = Assault with { Accent = Hex("#C9A15F"), Stock = Hex("#6E8A8C"), Extras = [Fittings.Wrap] },
        ["Lockkeeper"] = Assault with { Accent = Hex("#2A3640"), Metal = Hex("#C99A45"), Frame = Hex("#355C73"), Extras = [Fittings.Scope, Fittings.Bayonet] },
        ["Burr"] = Assault with { Accent = Hex("#5E7A4C"), Extras = [Fittings.Spikes, Fittings.Wrap] },
        ["Marshal"] = Assault with { Accent = Hex("#C8553A"), Frame = Hex("#4A4146"), Extras = [Fittings.Scope, Fittings.Lamp] },
        ["Millstone"] = Lmg,
        ["Threshing"] = Lmg with { Accent = Hex("#C9A15F"), Frame = Hex("#6E5A50") },
        ["Foghorn"] = Lmg with { Accent = Hex("#C8553A"), Metal = Hex("#E8DCC2") },
        ["Bellfounder"] = Lmg with { Accent = Hex("#C99A45"), Metal = Hex("#A8823E"), Extras = [Fittings.Wrap] },
        ["Undertow"] = Lmg with { Accent = Hex("#355C73"), Frame = Hex("#2A3640"), Extras = [Fittings.Scope] },
        ["Withy"] = Bow with { Stock = Hex("#A98358") },
        ["Willowherb"] = Bow with { Stock = Hex("#B0528C"), Accent = Hex("#7DB08A") },
        ["Plumbline"] = Bow with { Stock = Hex("#2A3640"), Accent = Hex("#C99A45"), Metal = Hex("#C99A45"), Extras = [Fittings.Wrap] },
        ["Bittern"] = Bow with { Stock = Hex("#5A4438"), Accent = Inks.Lantern },
        ["Moonrake"] = Bow with { Stock = Hex("#5F7FA0"), Accent = Inks.Bone },
        ["Splitter"] = Axe,
        ["Kindling"] = Axe with { Body = Fittings.Torch },
        ["Oar"] = Axe with { Body = Fittings.Oar, Muzzle = new(0, 0, 0.7f) },
        ["Sickle"] = Axe with { Body = Fittings.Sickle },
        ["Skillet"] = Axe with { Body = Fittings.Skillet },
        ["Applejack"] = Grenade,
        ["BogApple"] = Grenade with { Body = Fittings.Apple, Frame = Hex("#8C9A3E") },
        ["Hornets"] = Grenade with { Body = Fittings.Jar, Frame = Hex("#D9A43C") },
        ["Spillway"] = Grenade with { Body = Fittings.Jar, Frame = Hex("#57C2B6") },
    };

    /// <summary>The look of a weapon of the game's data; one that has none of its own looks like its class.</summary>
    public static WeaponLook Of(string id, WeaponClass kind) => Named.GetValueOrDefault(id) ?? Of(kind);

    /// <summary>
    /// Pistol has no arm of its own and falls to the default, as does any value not listed, so a
    /// caller gets a look for every class.
    /// </summary>
    public static WeaponLook Of(WeaponClass kind) => kind switch
    {
        WeaponClass.Shotgun => Shotgun,
        WeaponClass.Rifle => Rifle,
        WeaponClass.SMG => Smg,
        WeaponClass.Assault => Assault,
        WeaponClass.LMG => Lmg,
        WeaponClass.Bow => Bow,
        WeaponClass.Melee => Axe,
        WeaponClass.Throwable => Grenade,
        _ => Pistol,
    };

    /// <summary>
    /// A straight tube of even radius along z, with height as the y of its axis. Callers give
    /// Muzzle the same height and a z just past the front end, so that shots leave from the middle
    /// of the opening: to is 0.78 for the shotgun and its Muzzle 0.79.
    /// </summary>
    private static void Barrel(MeshBuilder mesh, WeaponLook look, float from, float to, float radius, float height) =>
        mesh.Limb(new(0, height, from), new(0, height, to), radius, radius, look.Metal, 7);
}
