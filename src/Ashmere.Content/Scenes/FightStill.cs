namespace Ashmere.Content;

using Ashmere.Content.Figures;

/// <summary>A still from a fight, as the player sees it.</summary>
public abstract class FightStill : DeveloperScene
{
    private static readonly (RotlingType Type, float X, float Z)[] s_rotlings =
    [
        (RotlingType.Regular, 0.5f, 4.5f), (RotlingType.Armored, -1.25f, 8.2f), (RotlingType.Tank, 1.9f, 11.5f), (RotlingType.Slim, -2.5f, 13.2f),
        (RotlingType.Regular, -0.2f, 15.5f), (RotlingType.Spiked, 0.9f, 21), (RotlingType.Rotten, -1.4f, 22),
    ];

    protected abstract Daylight Time { get; }
    protected virtual WeaponClass Weapon => WeaponClass.Shotgun;

    public override void Open(World world)
    {
        Atmosphere.Fight(world, Time);
        world.ActiveScene.Add(Build(Time));
        var camera = Stage.Camera(world, new(0.05f, 1.62f, -0.3f), new(0, 1.5f, 10), 62);
        foreach ((var type, var x, var z) in s_rotlings)
        {
            var rotling = Stage.Place(world, Cast.Rotling(type), new(x, 0, z), yaw: 180 + x * 6).Get<Animator>()!;
            rotling.SetFloat("variation", z * 0.37f % 1);
            rotling.SetFloat("reach", z < 5 ? 1 : 0);
            rotling.SetFloat("speedY", 0.3f);
        }

        Stage.Place(world, Cast.Hero("Ottilie"), new(-1.22f, 0, 3.6f), yaw: 11).Get<Animator>()!.SetBool("raiseWeapon", true);
        HandsScene.TakeUp(world, camera, Weapon);
    }

    protected abstract SceneObject Build(Daylight time);
}
