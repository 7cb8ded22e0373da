namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// One reward definition: a chest of cards and items. A gacha is requested by Name and Level; the first row with both
/// is used.
/// </summary>
public sealed class Gacha : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The gacha's family name.</summary>
    public string Name { get; set; } = null!;

    /// <summary>The level within the family.</summary>
    public int Level { get; set; }

    /// <summary>The group whose collections count for diminishing returns.</summary>
    public string DiminishGroup { get; set; } = null!;

    /// <summary>
    /// How many gachas of the group may be collected before the substitute is given; 0 means no limit.
    /// </summary>
    public int GachaCollectCount { get; set; }

    /// <summary>
    /// The gacha given instead when the limit is reached; the reward generator follows substitutes at most 100 times.
    /// </summary>
    public Gacha? DiminshingReturnsSubstitute { get; set; }

    /// <summary>
    /// Blank-separated tags that choose the candidate items of the random cards (with the player's level).
    /// </summary>
    public string Tags { get; set; } = null!;

    /// <summary>The total number of cards.</summary>
    public int Amount { get; set; }

    /// <summary>The number of different card types.</summary>
    public int Different { get; set; }

    /// <summary>Cards guaranteed of each rarity.</summary>
    public int GuaranteedCommon { get; set; }
    public int GuaranteedRare { get; set; }
    public int GuaranteedEpic { get; set; }
    public int GuaranteedLegendary { get; set; }

    /// <summary>The weight of each rarity when a card type is chosen.</summary>
    public int WeightCommon { get; set; }
    public int WeightRare { get; set; }
    public int WeightEpic { get; set; }
    public int WeightLegendary { get; set; }

    /// <summary>The weight of each rarity when card amounts are spread over the chosen types.</summary>
    public int CardWeightCommon { get; set; }
    public int CardWeightRare { get; set; }
    public int CardWeightEpic { get; set; }
    public int CardWeightLegendary { get; set; }

    /// <summary>The id of the chest's 3D object and its assets.</summary>
    public string ChestObject { get; set; } = null!;

    /// <summary>The localisation key of the chest's name.</summary>
    public string DisplayName { get; set; } = null!;

    /// <summary>The id of the background image of the reward screen.</summary>
    public string BackgroundName { get; set; } = null!;

    /// <summary>The id of a chest customisation row for the chest's look.</summary>
    public string ChestCustomizationId { get; set; } = null!;

    /// <summary>Carried for tools; no rule reads it.</summary>
    public FixedPoint GachaAdValue { get; set; }

    /// <summary>Loot lists rolled into the reward, in order.</summary>
    public List<Gacha_Loot> Loot { get; set; } = null!;

    /// <summary>Items always given, in order.</summary>
    public List<Gacha_DropItem> DropItem { get; set; } = null!;
}
