namespace Ashmere.States;

/// <summary>The fight itself, until its controller says that it is over.</summary>
public sealed class ShootingState : StateBase;
