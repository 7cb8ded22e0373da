namespace Ashmere.Combat;

public delegate void ExplosionEventHandler(ThrowableController controller);
