namespace Ashmere.Client.Tests.Map;

using System.Numerics;
using Ashmere.Map;

public sealed class PropsSpawnerTests
{
    [Theory]
    [InlineData(5, 1)] // a triangle of 50 square metres has room for one
    [InlineData(1, 31)]
    public void Things_are_scattered_over_the_surface_and_keep_their_distance(float distance, int most)
    {
        var world = new World();
        var root = world.ActiveScene.Add("Root");
        var surface = new Mesh("Yard", [new() { Position = new(0, 0, 0) }, new() { Position = new(0, 0, 10) }, new() { Position = new(10, 0, 0) }]);
        PropsSpawner.Spawnable barrel = new() { Template = new SceneObject("Barrel"), RandomizeRotation = true }, crate = new() { Template = new SceneObject("Crate"), Weight = 0 };
        var spawner = world.ActiveScene.Add("Spawner").Add(new PropsSpawner
        {
            Layers = [new() { Name = "yard", MinimumDistance = distance, Spawnables = [barrel, crate] }, new() { Name = "street", MinimumDistance = 1, Spawnables = [crate] }],
        });
        spawner.Spawn(surface, root, "yard");

        Vector3[] places = [.. root.Transform.Children.Select(c => c.LocalPosition)];
        Assert.InRange(places.Length, 1, most);
        Assert.All(places, p => Assert.True(p.X >= 0 && p.Z >= 0 && p.X + p.Z <= 10.001f));
        Assert.All(places, p => Assert.All(places.Where(o => o != p), o => Assert.True(Vector3.Distance(p, o) >= distance)));
        Assert.All(root.Transform.Children, c => Assert.StartsWith("Barrel", c.Owner.Name));
    }
}
