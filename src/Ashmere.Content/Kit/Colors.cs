namespace Ashmere.Content;

/// <summary>The few inks of all screens. A screen names what it means and never writes a colour of its own.</summary>
public static class Colors
{
    /// <summary>Text, dark plates and the navigation.</summary>
    public static readonly Color Ink = Color.Hex("#14211F");

    /// <summary>Second buttons and idle tabs.</summary>
    public static readonly Color Slate = Color.Hex("#2C433E");

    /// <summary>Sheets and pages; text on dark.</summary>
    public static readonly Color Bone = Color.Hex("#F6EEDC");

    /// <summary>Insets and third buttons.</summary>
    public static readonly Color Sand = Color.Hex("#E8DCC3");

    /// <summary>Rules, footings and empty tiers.</summary>
    public static readonly Color Line = Color.Hex("#CDBD9D");

    /// <summary>Secondary text on light.</summary>
    public static readonly Color Ash = Color.Hex("#5A5D52");

    /// <summary>Secondary text on dark.</summary>
    public static readonly Color Mist = Color.Hex("#B9C7BA");

    /// <summary>The one main action of a screen.</summary>
    public static readonly Color Ember = Color.Hex("#FF7A45");

    /// <summary>Rewards, upgrades, paying, and what is now.</summary>
    public static readonly Color Lantern = Color.Hex("#FFC552");

    /// <summary>Progress, on, safe.</summary>
    public static readonly Color Mere = Color.Hex("#237570");

    /// <summary>Progress on dark, and the player's own structures.</summary>
    public static readonly Color Shallows = Color.Hex("#7FD0C4");

    /// <summary>Danger, unread badges, enemy health.</summary>
    public static readonly Color Rot = Color.Hex("#D13448");

    /// <summary>Companion health and healing.</summary>
    public static readonly Color Moss = Color.Hex("#9BD36A");

    public static readonly Color White = Color.White;

    public static readonly Color EmberFoot = Color.Hex("#B8401C");
    public static readonly Color LanternFoot = Color.Hex("#A86F12");
    public static readonly Color MossFoot = Color.Hex("#4F7A2C");
    public static readonly Color DisabledText = Color.Hex("#5C5D51");

    /// <summary>The ground behind a page of sheets fades from this to Ink over the upper third.</summary>
    public static readonly Color PageTop = Color.Hex("#1F4A50");

    /// <summary>Ink over a 3D picture.</summary>
    public static readonly Color Plate = Ink.WithAlpha(0.9f);

    public static readonly Color Ammo = Color.Hex("#FF9A66");
    public static readonly Color Food = Color.Hex("#F0A08E");
    public static readonly Color Token = Color.Hex("#C9B2EA");

    /// <summary>What is too far away to reach.</summary>
    public static readonly Color OutOfRange = Color.Hex("#858E85");

    private static readonly Color[] s_difficulty =
    [
        Color.Hex("#4C9FA0"), Color.Hex("#7DB08A"), Color.Hex("#B7C25E"), Lantern, Color.Hex("#FF9A4A"), Color.Hex("#EF6B4A"), Color.Hex("#EA5A68"),
    ];

    /// <summary>From −3, far below the player's power, to 3, far above it.</summary>
    public static Color Difficulty(int steps) => s_difficulty[Math.Clamp(steps, -3, 3) + 3];
}
