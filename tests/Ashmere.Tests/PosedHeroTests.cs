namespace Ashmere.Tests;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content;
using Ashmere.Content.Figures;
using Korvane.Sdk.Core;
using ObjectPool;

public sealed class PosedHeroTests
{
    private readonly World _world = new();

    public PosedHeroTests()
    {
        _world.Use<Folders>().Packaged = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
        GedContainer.Reset();
        AssetHolder.Resources = DesignerAssets.Make;
    }

    [Theory]
    [InlineData(false, "Menu")]
    [InlineData(true, "Loadout")]
    public void A_hero_in_a_menu_is_posed_before_its_first_picture(bool isLoadout, string pose)
    {
        var hero = Take();
        hero.MenuInit("Piet", isLoadout);

        Assert.Equal(pose, Animator(hero).Current().Name);
    }

    [Fact]
    public void On_its_card_a_hero_looks_round_sometimes_and_cheers_when_it_has_become_better()
    {
        var hero = ShownHero.Place("HeroPiet", _world.ActiveScene.Add("Place"))!;
        var animator = hero.GetBelow<Animator>(includeInactive: true)!;
        HashSet<string> seen = [];
        for (var i = 0; i < 30 * 20; i++)
        {
            _world.Frame(1 / 30f);
            seen.Add(animator.Current().Name);
        }

        Assert.InRange(seen.Count, 2, 3);
        Assert.Empty(seen.Except(["Menu", "InsertA", "InsertB"]));
        animator.SetBool("upgrade", true);
        for (var i = 0; i < 30; i++)
            _world.Frame(1 / 30f);
        Assert.Equal("Upgrade", animator.Current().Name);
        ShownHero.Remove(hero);
        _world.Frame(1 / 30f);
        _world.Frame(1 / 30f);
        Assert.True(hero.Destroyed);
    }

    [Fact]
    public void Before_the_camera_taps_lead_through_all_poses_and_the_limbs_come_back_afterwards()
    {
        var hero = Take();
        hero.PhotoboothInit("Piet");
        hero.Owner.Active = true;
        var weapon = hero.Owner.GetBelow<CombatWeaponPoints>(includeInactive: true)!;
        Collider[] limbs = [.. hero.Owner.GetAllBelow<Collider>().Where(collider => collider.Owner != hero.Owner)];
        Assert.NotEmpty(limbs);
        Assert.DoesNotContain(limbs, limb => limb.Enabled);
        List<bool> armed = [];
        for (var pose = 1; pose <= hero.NumPhotoboothAnimations(); pose++)
        {
            hero.ShowNextPhotoboothAnimation();
            Assert.Equal(pose % hero.NumPhotoboothAnimations(), hero.CurrentPhotoBoothAnimationIndex());
            for (var i = 0; i < 30; i++)
                _world.Frame(1 / 30f);
            Assert.Equal($"Photobooth{hero.CurrentPhotoBoothAnimationIndex()}", Animator(hero).Current().Name);
            armed.Add(weapon.Owner.Active);
            // Empty hands offer pickles.
            Assert.All(["Picklejar", "Pickle"], snack => Assert.Equal(!weapon.Owner.Active, hero.Owner.Find(snack)!.Active));
        }

        Assert.Equal([true, true, true, true, false, true, true], armed);

        PoolManager.RecycleInstance(hero.Owner);
        Assert.All(limbs, limb => Assert.True(limb.Enabled));
    }

    private static CombatHeroView Take() => PoolManager.PooledInstantiate(
        Cast.Hero("Piet"), Vector3.Zero, Quaternion.Identity, null, worldSpace: true, Activation.KeepDisabled).Get<CombatHeroView>()!;

    private static Animator Animator(CombatHeroView hero) => hero.Owner.GetBelow<Animator>(includeInactive: true)!;
}
