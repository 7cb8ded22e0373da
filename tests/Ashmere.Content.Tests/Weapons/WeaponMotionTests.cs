namespace Ashmere.Content.Tests.Weapons;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Figures;
using Ashmere.Content.Figures.Motion;
using Ashmere.Content.Weapons;
using Ashmere.Model.Content;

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

    [Fact]
    public void The_other_hand_brings_whatever_goes_into_a_weapon()
    {
        const WeaponClass kind = WeaponClass.Shotgun;
        var world = new World();
        Ged.Instance = new Ged { Weapon = [new() { Id = "Gun", WeaponClass = kind }] };
        Ged.Instance.Initialize();
        (var hands, var weapon) = HandsScene.TakeUp(world, world.ActiveScene.Add("Eye").Add(new Camera()), kind);
        var player = hands.Owner.Get<CombatPlayerAnimationController>()!;
        player.SetWeaponAnimationController(new() { Id = "Gun", Animator = HandsMotion.Overrides(kind) }, weapon.Owner);
        player.ToggleIntro();
        player.SetReload(true, speed: 1);
        Play(world, 0.4f);

        Transform hand = hands.Owner.Find(Skeleton.NameOf(Bone.LeftHand))!.Transform, magazine = weapon.Owner.Find("Magazine")!.Transform;
        List<Vector3> grips = [];
        for (var frame = 0; frame < 100; frame++)
        {
            world.Frame(0.02f);
            if (magazine.LocalPosition.Length() > 0.1f)
                grips.Add(magazine.ToLocal(hand.Position));
        }
        Assert.True(grips.Count > 30);
        Assert.All(grips, grip => Assert.True(Vector3.Distance(grip, grips[0]) < 0.05f));
    }

    private static void Play(World world, float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f)
            world.Frame(0.02f);
    }
}
