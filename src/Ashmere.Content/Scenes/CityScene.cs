namespace Ashmere.Content;

using Ashmere.Content.Figures;

/// <summary>The player in the town, with every structure of the map around.</summary>
public sealed class CityScene : DeveloperScene
{
    public override void Open(World world)
    {
        var time = Daylight.Dusk;
        Atmosphere.Map(world, time);
        Stage.Camera(world, new(-2, 62, -96), new(1, 0, 58), 54);
        (Vector2 At, Func<MeshBuilder>? Build)[] places =
        [
            (new(21, -10), null), (new(-19, -15), MapStructures.Stash), (new(-27, 27), MapStructures.InfestedHouse), (new(29, 38), MapStructures.Safehouse),
            (new(-13, 84), () => MapStructures.StoryLamp(isLit: false)), (new(17, 104), MapStructures.RaiderPost), (new(38, -30), MapStructures.RallyFlag),
            (new(-30, -34), () => MapStructures.Bait()),
        ];
        world.ActiveScene.Add(City.Build(time, [.. places.Select(p => p.At)]));
        foreach ((var at, var build) in places)
        {
            if (build != null)
                Stage.Place(world, build().ToObject(build.Method.Name), new(at.X, 0, at.Y));
        }

        var avatar = Stage.Place(world, Cast.Walker(Heroes.Avatar), Vector3.Zero, yaw: 17, scale: 6.6f).Get<Animator>()!;
        avatar.SetBool("map", true);
        avatar.SetFloat("MoveSpeed", 0.4f);
        for (var i = 0; i < 3; i++)
            Stage.Place(
                world, Cast.Rotling(i == 1 ? RotlingType.Armored : RotlingType.Regular), new(21 + (i - 1) * 3.6f, 0, -10 - i % 2 * 3),
                yaw: 130 + i * 50, scale: 4.4f);
        Stage.Place(world, Cast.Raider(0), new(14, 0, 97), yaw: 200, scale: 4.6f);
        Stage.Place(world, Cast.Raider(1), new(20, 0, 97), yaw: 165, scale: 4.6f);
    }
}
