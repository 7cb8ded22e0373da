namespace Ashmere.Content;

using Ashmere.Content.Figures;
using Ashmere.Content.Weapons;

/// <summary>The rider and the odd things: hats for the dead, the paper map, the flare gun.</summary>
public sealed class BikeScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Day);
        world.ActiveScene.Add(Yard.Build(Daylight.Day));
        Stage.Camera(world, new(0, 1.7f, -4.4f), new(0, 0.9f, 1), 50);
        var rider = Stage.Place(world, Cast.Walker("Tolvar"), Vector3.Zero, yaw: 120);
        var bike = world.Copy(Bike.Template, rider.Transform);
        foreach (var animator in (ReadOnlySpan<Animator>)[rider.Get<Animator>()!, bike.Get<Animator>()!])
        {
            animator.SetBool("map", true);
            animator.SetBool("tolvarsBike", true);
            animator.SetFloat("MoveSpeed", 0.6f);
        }

        for (var i = 0; i < 2; i++)
        {
            var rotling = Stage.Place(world, Cast.Rotling(i == 0 ? RotlingType.Regular : RotlingType.Slim), new(i * 2.4f - 1.2f, 0, 2.6f), yaw: 180);
            rotling.Find("HatHolder")!.Add(new MeshView { Mesh = (i == 0 ? SeasonalHats.Winter() : SeasonalHats.Harvest()).ToMesh("Hat") });
        }

        Stage.Place(world, Keepsakes.PaperMap().ToObject("PaperMap"), new(-0.45f, 0.62f, -2), yaw: 180);
        Stage.Place(world, WeaponModel.Create(Keepsakes.FlareGun), new(0.4f, 0.7f, -2), yaw: 80);
    }
}
