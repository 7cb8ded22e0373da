namespace Ashmere.Content.Tests.Weapons;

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
        Play(0.1f);
        bow.Get<Animator>()!.SetTrigger("onRelease");
        Play(0.1f);
        Assert.False(arrow.Active);

        Play(0.9f);
        Assert.True(arrow.Active);

        void Play(float seconds)
        {
            for (; seconds > 0; seconds -= 0.02f)
                world.Frame(0.02f);
        }
    }
}
