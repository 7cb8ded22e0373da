namespace Ashmere.Combat;

/// <param name="lost">False when tracking goes on.</param>
public delegate void ARLostEventHandler(bool lost);
