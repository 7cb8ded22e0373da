/*
 * Tells talents of a fight's first shot; Bark counts its duration from Time.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

public sealed class FirstShotFiredParameters(CombatModel combat, long time)
{
    public CombatModel Combat { get; } = combat;

    public long Time { get; } = time;
}
