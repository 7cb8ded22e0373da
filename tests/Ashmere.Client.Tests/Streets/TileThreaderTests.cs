/*
 * Checks that TileThreader runs work away from the frame loop and hands results back during
 * frames, a limited number at a time. The constructor puts the component into a scene, Add queues
 * tasks and waits for their work, and World.Frame then delivers the callbacks, which note their
 * number in the shared list.
 */
namespace Ashmere.Client.Tests.Map;

using Ashmere.Map.Decorators;

public sealed class TileThreaderTests
{
    private readonly World _world = new();
    private readonly List<int> _called = [];

    public TileThreaderTests() => _world.ActiveScene.Add("Threads").Add<TileThreader>();

    [Theory]
    [InlineData(32, 1)]
    [InlineData(40, 2)]
    [InlineData(600, 16)]
    public void Results_come_back_a_few_a_frame(int tasks, int inTheFirstFrame)
    {
        Add(tasks);
        _world.Frame(0.02f);
        Assert.Equal(inTheFirstFrame, _called.Count);
        for (var i = 0; i < 200; i++)
            _world.Frame(0.02f);
        // Sorted, because workers may finish in any order; the comparison still shows that each
        // task was reported exactly once.
        Assert.Equal(Enumerable.Range(0, tasks), _called.Order());
    }

    [Fact]
    public void Cancelled_tasks_hold_nobody_up()
    {
        var tasks = Add(40);
        foreach (var task in tasks[..39])
            task.Cancel();
        _world.Frame(0.02f);
        // With 40 results waiting a frame calls back 2, so cancelled ones must not use up those
        // turns.
        Assert.Equal([39], _called);
    }

    [Fact]
    public void A_cancelled_task_is_never_heard_of_again()
    {
        var tasks = Add(3);
        Assert.True(tasks[1].Cancel());
        Assert.False(tasks[1].Cancel());
        using var gate = new ManualResetEventSlim();
        var running = TileThreader.AddTask(_ => gate.Wait(), _ => _called.Add(-1), "");
        Assert.False(running.Cancel());
        gate.Set();
        TileThreader.AddTask(_ => throw new InvalidOperationException("broken building"), _ => _called.Add(-2), "");
        Thread.Sleep(20);
        for (var i = 0; i < 10; i++)
            _world.Frame(0.02f);
        // Neither -1 nor -2 appears: a Cancel that returns false during the work still silences
        // the callback, and work that throws gets none.
        Assert.Equal([0, 2], _called.Order());
        Assert.False(tasks[0].Cancel());
    }

    private ITileTask[] Add(int count)
    {
        using var done = new CountdownEvent(count);
        ITileTask[] tasks = [.. Enumerable.Range(0, count).Select(i => TileThreader.AddTask(_ => done.Signal(), _ => _called.Add(i), i))];
        done.Wait();
        // The last ones still have to queue up after their work.
        Thread.Sleep(30);
        return tasks;
    }
}
