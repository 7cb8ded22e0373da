namespace Ashmere.Content.Figures;

/// <summary>What makes one living person unlike all others. A hero is one of these and a weapon.</summary>
public sealed record PersonLook
{
    public Color Skin { get; init; } = Color.Hex("#C98F6B");
    public Color Hair { get; init; } = Color.Hex("#3A2A22");
    public Action<MeshBuilder, Color>? HairStyle { get; init; } = HairStyles.Crop;

    /// <summary>None, or the beard's colour.</summary>
    public Color? Beard { get; init; }

    public Action<MeshBuilder, Color>? Hat { get; init; }
    public Color HatInk { get; init; } = Inks.Ember;

    /// <summary>The one clean colour by which the person is known from afar.</summary>
    public Color Coat { get; init; } = Color.Hex("#4F6F6A");

    public Color? Sleeves { get; init; }
    public Color Shirt { get; init; } = Color.Hex("#E8DCC2");
    public Color Legs { get; init; } = Color.Hex("#3B4148");
    public Color Boots { get; init; } = Color.Hex("#2B211C");
    public Color? Scarf { get; init; }
    public Color? Pack { get; init; }
    public Color? Gloves { get; init; }
    public bool Strap { get; init; } = true;

    /// <summary>How broad the person is.</summary>
    public float Bulk { get; init; } = 1;
}
