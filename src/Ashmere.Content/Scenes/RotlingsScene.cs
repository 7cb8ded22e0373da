namespace Ashmere.Content;

using Ashmere.Content.Figures;

/// <summary>The eight kinds of rotling, each on its way round.</summary>
public sealed class RotlingsScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Dusk);
        world.ActiveScene.Add(Street.Build(Daylight.Dusk));
        Stage.Camera(world, new(0, 4.4f, -10.5f), new(0, 0.8f, 2), 44);
        foreach (var type in Rotlings.All.Keys)
        {
            var place = (int)type - 1;
            var rotling = Stage.Place(world, Cast.Rotling(type), new((place % 2 - 0.5f) * 2.7f, 0, place / 2 * 2.6f - 3), yaw: 180 + place * 40);
            rotling.Get<Animator>()!.SetFloat("variation", place / 7f);
            Stage.Stroll(rotling, 0.6f + 0.05f * place, 0.7f);
        }
    }
}
