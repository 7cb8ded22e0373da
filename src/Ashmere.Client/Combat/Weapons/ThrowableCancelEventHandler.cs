namespace Ashmere.Combat;

public delegate void ThrowableCancelEventHandler(ThrowableController controller);
