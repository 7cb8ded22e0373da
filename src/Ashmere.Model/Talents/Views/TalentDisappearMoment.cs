/*
 * Tells the view what ends a notification: time or another talent.
 */
namespace Ashmere.Model;

public enum TalentDisappearMoment
{
    None = 0,
    Duration = 1,
    NextTalentWithSameId = 2,
    NextAnyTalent = 3,
}
