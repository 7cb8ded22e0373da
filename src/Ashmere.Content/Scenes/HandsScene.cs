using System.Collections;
using Ashmere.Content.Environments;
using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Weapons;
using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>The player draws, fires and reloads one weapon of each class after the other.</summary>
public sealed class HandsScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Dusk);
        world.ActiveScene.Add(Street.Build(Daylight.Dusk));
        Camera camera = Stage.Camera(world, new(0.05f, 1.62f, -0.3f), new(0, 1.5f, 10), 62);
        camera.StartRoutine(Drill(world, camera));
    }

    /// <summary>Puts hands with a weapon before the camera.</summary>
    public static (Animator Hands, Animator Weapon) TakeUp(World world, Camera camera, WeaponClass kind)
    {
        SceneObject hands = world.Copy(Hands.Template, camera.Transform);
        SceneObject weapon = WeaponModel.Create(WeaponLooks.Of(kind));
        hands.Find(kind == WeaponClass.Bow ? "LeftWeapon" : "RightWeapon")!.AddChild(weapon);
        foreach (MeshView part in hands.GetAllBelow<MeshView>())
            part.CastsShadow = false;
        Animator animator = hands.Get<Animator>()!;
        animator.Overrides = HandsMotion.Overrides(kind);
        return (animator, weapon.Get<Animator>()!);
    }

    private static IEnumerator Drill(World world, Camera camera)
    {
        while (true)
        {
            foreach (WeaponClass kind in Enum.GetValues<WeaponClass>())
            {
                (Animator hands, Animator weapon) = TakeUp(world, camera, kind);
                hands.SetBool("intro", true);
                yield return Wait.Seconds(1.2f);
                hands.SetBool("intro", false);
                yield return Wait.Seconds(0.3f);
                for (int shot = 0; shot < 2; shot++)
                {
                    hands.SetFloat("attackVariation", shot);
                    hands.SetTrigger("fire");
                    weapon.SetTrigger("fire");
                    yield return Wait.Seconds(0.6f);
                }

                hands.SetBool("reload", true);
                weapon.SetBool("reload", true);
                yield return Wait.Seconds(1);
                hands.SetBool("reload", false);
                weapon.SetBool("reload", false);
                yield return Wait.Seconds(0.5f);
                hands.Owner.Destroy();
            }
        }
    }
}
