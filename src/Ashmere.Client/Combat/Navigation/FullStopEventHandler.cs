namespace Ashmere.Combat;

public delegate void FullStopEventHandler(ActorNavigationModel actor);
