/*
 * Lists what can decide whether cover is up; Timed is the default, being 0.
 */
namespace Ashmere.Model.Combat;

public enum CoverMode
{
    Timed = 0,
    ForcedOn = 1,
    ForcedOff = 2,
}
