namespace Ashmere.UX.Popup;

/// <summary>Lies behind the cards: a finger put down beside them can still slide across them.</summary>
public sealed class GachaSwipeCapture : SceneComponent, IPointerPress, IPointerDrag
{
    public Listeners BackgroundTap { get; set; } = [];

    public void OnPointerDown(Pointer pointer) => BackgroundTap.Tell();

    public void OnDrag(Pointer pointer) => GachaCardBehaviour.HandToCard(pointer, null);
}
