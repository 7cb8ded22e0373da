namespace Ashmere.Content;

public sealed class StreetScene : FightStill
{
    protected override Daylight Time => Daylight.Dusk;
    protected override SceneObject Build(Daylight time) => Street.Build(time);
}
