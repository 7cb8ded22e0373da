namespace Ashmere.Combat;

/// <param name="outside">False when the player is back on his ground.</param>
public delegate void OutsideARBoundsChangedEventHandler(bool outside);
