/*
 * Checks how ContentManager loads, shares and releases content by path, and how a ContentPool
 * shares objects between managers. Content is consumed as bytes under a type name and a path,
 * turned into an object by its definition, and then fetched by path. The tests mostly compare
 * object identity, since that shows whether something was shared or made again.
 */
namespace Korvane.Sdk.Tests.ModelFramework.Content;

using Korvane.Sdk.ModelFramework;

public sealed class ContentManagerTests
{
    private static readonly byte[] s_bytes = [1, 2, 3];

    private readonly ContentDefinition _news = new() { Type = "News" };
    /// <summary>
    /// Each call makes a new object, so two paths that return the same one must be sharing it.
    /// </summary>
    private readonly ContentDefinition _map = new() { Type = "Map", Shareable = true, Deserialize = (_, _) => new object() };

    [Fact]
    public void Content_comes_and_goes_by_path()
    {
        var manager = new ContentManager([_news], null);
        Assert.EndsWith(" path a not found", Assert.Throws<InvalidOperationException>(() => manager.GetContent<byte[]>("a")).Message);

        // The second pass shows that a released path can be loaded again. Before the first load
        // the error says "not found", after a release "not loaded".
        for (var i = 0; i < 2; i++)
        {
            manager.ConsumeContent(s_bytes, "News", "a");
            Assert.Same(s_bytes, manager.GetContent<byte[]>("a"));
            Assert.Equal(
                "Content to path a has already been loaded",
                Assert.Throws<InvalidOperationException>(() => manager.ConsumeContent([9], "News", "a")).Message);
            Assert.True(manager.ReleaseContent("a"));
            Assert.False(manager.ReleaseContent("a"));
            Assert.EndsWith(" path a not loaded", Assert.Throws<InvalidOperationException>(() => manager.GetContent<byte[]>("a")).Message);
        }
    }

    [Fact]
    public void Content_that_could_not_be_read_can_be_loaded_again()
    {
        var broken = true;
        _news.Deserialize = (data, _) => broken ? throw new FormatException() : data;
        var manager = new ContentManager([_news], null);
        // The failed load must not leave the path occupied, or the next attempt would be refused
        // as already loaded.
        Assert.Throws<FormatException>(() => manager.ConsumeContent(s_bytes, "News", "a"));

        broken = false;
        manager.ConsumeContent(s_bytes, "News", "a");

        Assert.Same(s_bytes, manager.GetContent<byte[]>("a"));
    }

    [Fact]
    public void Equal_shareable_content_is_one_object_until_its_last_path_goes()
    {
        var manager = new ContentManager([_map, _news], null);
        manager.ConsumeContent(s_bytes, "Map", "a");
        manager.ConsumeContent(s_bytes, "Map", "b");
        var map = manager.GetContent<object>("a");
        Assert.Same(map, manager.GetContent<object>("b"));
        // Content that is not shareable gets a hash that depends on its path, so equal bytes stay
        // apart.
        Assert.NotEqual(manager.ComputeHash(_news, s_bytes, "a"), manager.ComputeHash(_news, s_bytes, "b"));

        // Path b still holds the object, so it has to survive this release.
        Assert.True(manager.ReleaseContent("a"));
        Assert.Same(map, manager.GetContent<object>("b"));
        Assert.True(manager.ReleaseContent("b"));
        manager.ConsumeContent(s_bytes, "Map", "a");
        Assert.NotSame(map, manager.GetContent<object>("a"));
    }

    [Fact]
    public void Content_waits_for_what_it_depends_on()
    {
        _news.Dependencies = [_map.CreateDependency("a")];
        var manager = new ContentManager([_map, _news], null);
        var error = Assert.Throws<InvalidOperationException>(() => manager.ConsumeContent(s_bytes, "News", "n"));
        Assert.Equal("Content News depends on Map, which has not been loaded", error.Message);

        manager.ConsumeContent(s_bytes, "Map", "a");
        // The refused attempt left nothing behind, so the same path loads once its dependency is
        // there.
        manager.ConsumeContent(s_bytes, "News", "n");
    }

    [Fact]
    public void A_pool_makes_each_object_once_for_all_managers()
    {
        var pool = new ContentPool();
        var managers = new[] { new ContentManager([_map], pool), new ContentManager([_map], pool) };
        Parallel.ForEach(managers, manager => manager.ConsumeContent(s_bytes, "Map", "a"));

        Assert.Same(managers[0].GetContent<object>("a"), managers[1].GetContent<object>("a"));
        // With a pool the manager reports that it released nothing.
        Assert.False(managers[0].ReleaseContent("a"));
    }

    [Fact]
    public async Task A_pool_goes_on_after_a_failure()
    {
        var pool = new ContentPool();
        await Assert.ThrowsAsync<FormatException>(() => pool.AddAsync(1, () => throw new FormatException()));
        Assert.Throws<FormatException>(() => pool.Add(1, () => throw new FormatException()));
        Assert.Equal("made", await pool.AddAsync(1, () => Task.FromResult<object>("made")));
        // Both ways of adding share their keys, so the stored object wins and the delegate's
        // "again" is not used. A failure, in contrast, is not kept.
        Assert.Equal("made", pool.Add(1, () => "again"));
    }
}
