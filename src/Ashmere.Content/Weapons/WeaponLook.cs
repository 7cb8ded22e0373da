namespace Ashmere.Content.Weapons;

/// <summary>How one weapon is built. The barrel points ahead, the top is up.</summary>
public sealed record WeaponLook(WeaponClass Class, Action<MeshBuilder, WeaponLook> Body)
{
    public Color Metal { get; init; } = Inks.Steel;
    public Color Frame { get; init; } = Inks.Gun;
    public Color Stock { get; init; } = Inks.Wood;
    public Color Accent { get; init; } = Inks.Ember;

    /// <summary>Where the hand that fires holds it. The weapon hangs in the hand by this point.</summary>
    public Vector3 Grip { get; init; }

    /// <summary>Where the other hand supports it.</summary>
    public Vector3 Support { get; init; }

    /// <summary>Where shots leave it; the edge of what is thrown.</summary>
    public Vector3 Muzzle { get; init; }

    /// <summary>Thrown, it stays where it hits.</summary>
    public bool IsBlade { get; init; }

    public Vector3 EjectPort { get; init; }

    /// <summary>What its owner has fixed to it.</summary>
    public Action<MeshBuilder, WeaponLook>[] Extras { get; init; } = [];

    /// <summary>What runs back with each shot; the lever of what is thrown.</summary>
    public Action<MeshBuilder, WeaponLook>? Slide { get; init; }

    /// <summary>What slides into the body while nobody needs it.</summary>
    public Action<MeshBuilder, WeaponLook>? Butt { get; init; }

    /// <summary>What is taken out to reload; the pin of what is thrown.</summary>
    public Action<MeshBuilder, WeaponLook>? Magazine { get; init; }
}
