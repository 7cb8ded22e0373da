namespace Ashmere.UX.Popup;

/// <summary>Where a card lies: its middle from that of the canvas, its size, and how many degrees it is turned to the left.</summary>
public readonly record struct CardPlace(Vector2 Position, float Scale = 1, float Turn = 0)
{
    public static CardPlace Lerp(CardPlace from, CardPlace to, float share) => new(
        Vector2.Lerp(from.Position, to.Position, share), float.Lerp(from.Scale, to.Scale, share), float.Lerp(from.Turn, to.Turn, share));
}
