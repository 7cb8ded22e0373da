namespace Ashmere.Content.Tests.Weapons;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Weapons;

public sealed class WeaponMotionTests
{
    [Fact]
    public void An_arrow_leaves_the_bow_with_the_shot_and_the_next_follows()
    {
        var world = new World();
        var bow = world.ActiveScene.Add(WeaponModel.Create(WeaponLooks.Bow));
        var arrow = bow.Get<CombatWeaponPoints>()!.Arrow!;
        Play(world, 0.1f);
        bow.Get<Animator>()!.SetTrigger("onRelease");
        Play(world, 0.1f);
        Assert.False(arrow.Active);

        Play(world, 0.9f);
        Assert.True(arrow.Active);
    }

    [Fact]
    public void A_magazine_is_back_in_its_place_whenever_the_reload_ends()
    {
        var world = new World();
        var gun = world.ActiveScene.Add(WeaponModel.Create(WeaponLooks.Smg));
        var magazine = gun.Find("Magazine")!.Transform;
        gun.Get<Animator>()!.SetBool("reload", true);
        Play(world, 0.4f);
        Assert.NotEqual(Vector3.Zero, magazine.LocalPosition);

        gun.Get<Animator>()!.SetBool("reload", false);
        Play(world, 0.4f);
        Assert.Equal(Vector3.Zero, magazine.LocalPosition);
    }

    private static void Play(World world, float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f)
            world.Frame(0.02f);
    }
}
