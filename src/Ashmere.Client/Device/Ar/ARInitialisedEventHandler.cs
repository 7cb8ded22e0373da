namespace Ashmere.Combat;

/// <param name="arRoot">Stands on the floor that was found; everything is placed relative to it.</param>
public delegate void ARInitialisedEventHandler(Transform arRoot);
