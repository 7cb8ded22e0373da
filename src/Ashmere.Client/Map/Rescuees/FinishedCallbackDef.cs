/*
 * Reports a leaving rescuee at its destination, again each frame until its order changes.
 */
namespace Ashmere.Map;

public delegate void FinishedCallbackDef(MapRescueeBehaviour rescuee);
