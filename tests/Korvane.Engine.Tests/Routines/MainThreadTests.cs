/*
 * Shows how MainThread brings work back to the thread that runs the world's frames, both for
 * awaited methods through its SynchronizationContext and for actions given to Post. Work that
 * arrives waits for the next World.Frame.
 */
namespace Korvane.Engine.Tests.Routines;

public sealed class MainThreadTests
{
    [Fact]
    public void An_awaited_method_goes_on_in_the_next_frame()
    {
        var world = new World();
        var before = SynchronizationContext.Current;
        // An await takes the context that is current when it starts to wait, so this must come
        // before Wait is called.
        SynchronizationContext.SetSynchronizationContext(world.Use<MainThread>().Context);
        try
        {
            var answer = new TaskCompletionSource<int>();
            var thread = 0;
            var waiting = Wait();
            var worker = new Thread(() => answer.SetResult(5));
            worker.Start();
            // After the Join the answer is surely set. That thread is still 0 shows that the rest
            // of Wait didn't run on the worker.
            worker.Join();
            Assert.Equal(0, thread);

            world.Frame(0.02f);

            Assert.Equal(Environment.CurrentManagedThreadId, thread);
            Assert.True(waiting.IsCompletedSuccessfully);

            async Task Wait()
            {
                await answer.Task;
                thread = Environment.CurrentManagedThreadId;
            }
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(before);
        }
    }

    [Fact]
    public void An_error_stops_neither_the_frame_nor_the_work_behind_it()
    {
        var world = new World();
        var done = new List<int>();
        world.Use<MainThread>().Post(() => throw new InvalidOperationException());
        world.Use<MainThread>().Post(() =>
        {
            done.Add(1);
            // Posted while the frame is handling its work, so it waits for the next one.
            world.Use<MainThread>().Post(() => done.Add(2));
        });

        world.Frame(0.02f);
        Assert.Equal([1], done);

        world.Frame(0.02f);
        Assert.Equal([1, 2], done);
    }
}
