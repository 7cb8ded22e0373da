/*
 * Checks two things about copied scene objects: a pooled prop gets its thrown-off pieces back when
 * it is reused, and a raider wears one of its exclusive accessories. Both tests build a template
 * by hand, copy it and let `Run` play frames of 0.02 seconds so that the components can act.
 */
namespace Ashmere.Client.Tests.Combat;

using System.Numerics;
using Ashmere.Combat;
using ObjectPool;

public sealed class PropTests
{
    private readonly World _world = new();

    [Fact]
    public void What_flew_off_a_prop_is_back_in_its_next_life()
    {
        var template = new SceneObject("Car");
        var luggage = template.AddChild(new SceneObject("Luggage"));
        luggage.Transform.LocalPosition = new(0, 2, 0);
        luggage.Add(new BoxCollider());
        luggage.Add(new Body { Kinematic = true, Pushes = false, Loose = true });
        template.Add(new PhysicsPropView());

        var car = Take();
        var piece = car.GetBelow<Body>()!;
        piece.AddImpulse(new(4, 4, 0));
        Run(0.5f);
        Assert.True(piece.Transform.LocalPosition.X > 1);

        PoolManager.RecycleInstance(car);
        Run(0.1f);
        // Has to be the very same object, as a fresh copy would have its luggage in place anyway
        // and prove nothing.
        Assert.Same(car, Take());
        Assert.Equal(0, piece.Transform.LocalPosition.X);
        Assert.InRange(piece.Transform.LocalPosition.Y, 1.9f, 2);

        SceneObject Take()
        {
            var taken = PoolManager.PooledInstantiate(template, Activation.ActivateSelf);
            Run(0.05f);
            return taken;
        }
    }

    [Fact]
    public void Of_two_things_for_one_place_a_raider_wears_one()
    {
        var template = new SceneObject("Raider");
        // One starts hidden and one shown, so a raider with the canteen shows that both were
        // switched.
        SceneObject rare = template.AddChild(new SceneObject("Canteen") { Active = false }), usual = template.AddChild(new SceneObject("Knife"));
        template.Add(new RaiderAccessoryView { ExclusiveAccessories = [rare, usual] });
        List<SceneObject> raiders = [.. Enumerable.Range(0, 60).Select(_ => _world.Copy(template))];
        Run(0.05f);

        Assert.All(raiders, raider => Assert.Single(raider.Transform.Children, item => item.Owner.Active));
        // Among sixty raiders both outcomes must turn up, so a choice that always falls on the
        // same accessory fails.
        Assert.Equal(2, raiders.Select(raider => raider.Find("Canteen")!.Active).Distinct().Count());
    }

    private void Run(float seconds)
    {
        for (float t = 0; t < seconds; t += 0.02f)
            _world.Frame(0.02f);
    }
}
