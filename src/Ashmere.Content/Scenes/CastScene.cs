namespace Ashmere.Content;

using Ashmere.Content.Figures;

/// <summary>All heroes in rows, with a raider and survivors behind them.</summary>
public sealed class CastScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Day);
        world.ActiveScene.Add(Street.Build(Daylight.Day));
        Stage.Camera(world, new(0, 9.5f, -12), new(0, 0.2f, 2.3f), 42);
        var place = 0;
        foreach (var name in Heroes.All.Keys)
            Stage.Place(world, Cast.Hero(name), At(place++), yaw: 180);
        for (var i = 0; i < 2; i++)
            Stage.Place(world, Cast.Raider(i), At(place++), yaw: 180);
        for (var i = 0; i < Strangers.Survivors.Count; i++)
            Stage.Place(world, Cast.Survivor(i), At(place++), yaw: 180);

        static System.Numerics.Vector3 At(int place) => new((place % 4 - 1.5f) * 1.25f, 0, place / 4 * 1.7f - 3);
    }
}
