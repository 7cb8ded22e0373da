namespace Ashmere.Content;

using Ashmere.Content.Figures;

/// <summary>Thirty rotlings on the move, to see what they cost.</summary>
public sealed class HordeScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Night);
        world.ActiveScene.Add(Street.Build(Daylight.Night));
        Stage.Camera(world, new(0.05f, 1.62f, -0.3f), new(0, 1.5f, 10), 62);
        var chance = new Random(4);
        for (var i = 0; i < 30; i++)
        {
            var type = (RotlingType)(i % 3 == 0 ? 1 + i / 3 % 8 : 1);
            var rotling = Stage.Place(world, Cast.Rotling(type), new(chance.NextSingle() * 8 - 4, 0, 5 + i * 0.8f), yaw: 150 + chance.NextSingle() * 60);
            var animator = rotling.Get<Animator>()!;
            animator.SetFloat("variation", chance.NextSingle());
            animator.SetFloat("swayOffset", chance.NextSingle());
            Stage.Stroll(rotling, 0.5f + chance.NextSingle() * 0.7f, 2 + chance.NextSingle() * 2);
        }
    }
}
