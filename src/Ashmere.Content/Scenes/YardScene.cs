/*
 * Builds the yard for the daylight its caller passes, with day and a bow as settings.
 */
namespace Ashmere.Content;

public sealed class YardScene : FightStill
{
    protected override Daylight Time => Daylight.Day;
    protected override WeaponClass Weapon => WeaponClass.Bow;
    protected override SceneObject Build(Daylight time) => Yard.Build(time);
}
