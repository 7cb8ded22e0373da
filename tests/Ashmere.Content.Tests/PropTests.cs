namespace Ashmere.Content.Tests;

using System.Numerics;
using Ashmere.Combat;
using Ashmere.Content.Environments;
using Ashmere.Content.Shapes;
using ObjectPool;

public sealed class PropTests
{
    private readonly World _world = new();

    [Fact]
    public void What_lay_broken_stands_again_in_the_next_fight()
    {
        var template = CoverModel.Create("Barrel", new MeshBuilder().Box(new(0, 0.5f, 0), Vector3.One, Inks.Bone));
        template.Add(new PropView { StateMachine = template.Get<Animator>() });
        var barrel = Take();
        var body = barrel.Find("CoverBody")!.Transform;
        barrel.Get<Animator>()!.SetFloat("health", 0);
        Run(1);
        Assert.True(body.Up.Y < 0.1f);

        PoolManager.RecycleInstance(barrel);
        Run(0.1f);

        Assert.Same(barrel, Take());
        Assert.Equal((1, Vector3.One), (MathF.Round(body.Up.Y, 3), body.LocalScale));

        SceneObject Take()
        {
            var taken = PoolManager.PooledInstantiate(template, Activation.ActivateSelf);
            Run(0.1f);
            return taken;
        }
    }

    private void Run(float seconds)
    {
        for (float t = 0; t < seconds; t += 0.02f)
            _world.Frame(0.02f);
    }
}
