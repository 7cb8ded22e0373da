/*
 * Checks in which order HFSM leaves and enters nested states. The constructor registers a small
 * tree and starts First; the tests then request transitions by name, play frames with Run and
 * compare the log from Take. The machine gets its states as types, so these report through a
 * static log, and one of them can be made to throw through a static name. Both fields outlive a
 * test and have to be reset before the machine starts.
 */
namespace Ashmere.Client.Tests.Flow;

using System.Collections;
using Ashmere.States;

public sealed class StateMachineTests
{
    private static readonly List<string> s_log = [];
    private static string s_failing = "";

    private readonly World _world = new();
    private readonly HFSM _machine;

    public StateMachineTests()
    {
        s_log.Clear();
        s_failing = "";
        _machine = new HFSM(_world.ActiveScene.Add("Machine").Add<Host>());
        // Root holds First and Second, Second holds Inner, and Other stands outside. So "in"
        // changes branches below Root, while "out" leaves the whole tree.
        _machine.RegisterParent<First, Root>();
        _machine.RegisterParent<Second, Root>();
        _machine.RegisterParent<Inner, Second>();
        _machine.RegisterTransition<First, Inner>("in");
        _machine.RegisterTransition<Root, First>("first");
        _machine.RegisterTransition<Root, Other>("out");
        _machine.RegisterTransition<Other, First>("back");
        _machine.Start<First>();
        Run();
    }

    [Fact]
    public void Transitions_leave_and_enter_only_what_differs()
    {
        Assert.Equal(["+Root", "+First"], Take());
        _machine.ApplyTransition("in");
        // A request alone completes no step of a state; the log fills when frames are played.
        Assert.Empty(s_log);
        Run();
        // Root is a parent of both First and Inner, so it is neither left nor entered.
        Assert.Equal(["-First", "+Second", "+Inner"], Take());
        Assert.Same(_machine.GetParent<Second>(), _machine.GetParent<Second>());
        _machine.ApplyTransition("out");
        Run();
        Assert.Equal(["-Inner", "-Second", "-Root", "+Other"], Take());
        Assert.Throws<InvalidOperationException>(_machine.GetParent<Root>);
    }

    [Fact]
    public void Requests_wait_for_each_other_and_unknown_ones_change_nothing()
    {
        Take();
        _machine.ApplyTransition("in");
        _machine.ApplyTransition("nowhere");
        _machine.ApplyTransition("first");
        Run();
        // "first" is registered for Root and still works from Inner, so a state can use the
        // transitions of its parents. It runs after "in" has ended.
        Assert.Equal(["-First", "+Second", "+Inner", "-Inner", "-Second", "+First"], Take());
        Assert.False(_machine.IsTransitionRoutineRunning);
    }

    [Fact]
    public void A_state_that_fails_is_told_and_the_machine_can_go_on()
    {
        var failures = 0;
        _machine.TransitionFailed += () => failures++;
        s_failing = "+Inner";
        _machine.ApplyTransition("in");
        Run();
        // A failed transition still counts as running until it is reset, which is why the reset
        // comes before the next request.
        Assert.Equal((1, true), (failures, _machine.IsTransitionRoutineRunning));
        _machine.ResetTransitionRoutine();
        _machine.ApplyTransition("out");
        Run();
        Assert.IsType<Other>(_machine.Current);
    }

    private static string[] Take()
    {
        string[] taken = [.. s_log];
        s_log.Clear();
        return taken;
    }

    private void Run()
    {
        for (var i = 0; i < 20; i++)
            _world.Frame(0.1f);
    }

    private sealed class Host : SceneComponent;

    private abstract class Logged : StateBase
    {
        protected internal override IEnumerator OnEnter() => Log("+");

        protected internal override IEnumerator OnExit() => Log("-");

        private IEnumerator Log(string sign)
        {
            yield return null;
            s_log.Add(sign + GetType().Name);
            if (s_failing == s_log[^1])
                throw new InvalidOperationException("A state fails");
        }
    }

    private sealed class Root : Logged;

    private sealed class First : Logged;

    private sealed class Second : Logged;

    private sealed class Inner : Logged;

    private sealed class Other : Logged;
}
