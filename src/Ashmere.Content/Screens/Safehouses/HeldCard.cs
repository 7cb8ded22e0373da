namespace Ashmere.Content.Screens;

/// <summary>Colours a card that lies on its side.</summary>
public sealed class HeldCard : SceneComponent
{
    public required UiShape Face { get; set; }

    public required UiShape Sky { get; set; }

    public required UiShape Sun { get; set; }

    public ItemRarity Rarity
    {
        set
        {
            var colors = RarityColors.Of((int)value);
            (Face.Border, Face.BorderColor, Sky.Color, Sky.LowerColor, Sun.Color) = (6, colors.Frame, colors.Top, colors.Bottom, colors.Sun);
        }
    }
}
