/*
 * Starts iterators as routines and follows them through the steps they write into _steps. Frame
 * moves the world on by 0.1 s at a time, and Steps returns what was written since the last look
 * and empties the list. The tests cover the order of waiting, what ends a routine, and the running
 * of its finally blocks.
 */
namespace Korvane.Engine.Tests;

using System.Collections;

public sealed class RoutineTests
{
    private readonly World _world = new();
    private readonly List<string> _steps = [];
    private readonly SceneObject _host;

    public RoutineTests() => _host = _world.ActiveScene.Add("host");

    [Fact]
    public void Routines_run_to_their_first_wait_at_once_and_wait_for_what_they_yield()
    {
        // Started before Main, so it also goes first in each frame. That lets Main see it done and
        // write "d" in the very frame of "other 2".
        var other = _world.Routines.Start(_host, Other());
        _world.Routines.Start(_host, Main());
        Assert.Equal("other 1|a", Steps());
        Frame();
        // Inner runs to its own first wait in the same frame, and when it ends a frame later Main
        // goes on at once with "c".
        Assert.Equal("b|inner", Steps());
        Frame();
        Assert.Equal("c", Steps());
        // The wait of 0.35 s follows the scaled clock. Two frames have brought 0.2 s, the ten at
        // scale 0 bring nothing, and two more reach 0.4 s.
        _world.Clock.Scale = 0;
        Frame(10);
        Assert.Equal("", Steps());
        _world.Clock.Scale = 1;
        Frame(2);
        Assert.Equal("other 2|d", Steps());
        Assert.True(other.Done);

        IEnumerator Main()
        {
            _steps.Add("a");
            yield return null;
            _steps.Add("b");
            yield return Inner();
            _steps.Add("c");
            yield return other;
            _steps.Add("d");
        }

        IEnumerator Inner()
        {
            _steps.Add("inner");
            yield return null;
        }

        IEnumerator Other()
        {
            _steps.Add("other 1");
            yield return Wait.Seconds(0.35);
            _steps.Add("other 2");
        }
    }

    [Fact]
    public void A_routine_ends_with_its_object_and_an_error_ends_it_alone()
    {
        var trace = "";
        _world.Log.Written += (_, stack, kind) => trace += kind + stack;
        _world.Routines.Start(_host, Forever("host"));
        _world.Routines.Start(null, Forever("free"));
        _world.Routines.Start(null, Broken());
        Frame();
        Steps();
        // One moment of rest is enough to end the host's routine, and switching on again doesn't
        // bring it back. The one started with null has no object to end with.
        _host.Active = false;
        _host.Active = true;
        Frame();
        Assert.Equal("free", Steps());
        Assert.Contains("Exception", trace);
        Assert.Contains(nameof(Broken), trace);

        IEnumerator Forever(string name)
        {
            while (true)
            {
                yield return null;
                _steps.Add(name);
            }
        }

        static IEnumerator Broken()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }
    }

    [Fact]
    public void What_a_routine_has_to_tidy_up_is_done_also_when_it_ends_its_own_object()
    {
        var routine = _world.Routines.Start(_host, Outer());
        // The first frame takes Inner past its wait, where it switches off its own host. It still
        // runs on to its next yield, so "last" is written, and then the finally blocks run from
        // the inside out without "too late".
        Frame(2);
        Assert.True(routine.Done);
        Assert.Equal("last|inner tidy|outer tidy", Steps());

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                _steps.Add("outer tidy");
            }
        }

        IEnumerator Inner()
        {
            try
            {
                yield return null;
                _host.Active = false;
                _steps.Add("last");
                yield return null;
                _steps.Add("too late");
            }
            finally
            {
                _steps.Add("inner tidy");
            }
        }
    }

    private void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
            _world.Frame(0.1f);
    }

    private string Steps()
    {
        var steps = string.Join('|', _steps);
        _steps.Clear();
        return steps;
    }
}
