namespace Ashmere.UX.Popup;

/// <summary>Marks the 3D model of an item that stands still while a card's details show it.</summary>
public sealed class DisableRotation : SceneComponent;
