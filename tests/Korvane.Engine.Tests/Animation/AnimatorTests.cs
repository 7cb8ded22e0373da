namespace Korvane.Engine.Tests;

public sealed class AnimatorTests
{
    private static readonly Rig s_rig = new("Arm");
    private readonly World _world = new();
    private readonly Animator _animator;
    private readonly Listener _listener;
    private readonly Transform _arm;

    public AnimatorTests()
    {
        var figure = _world.ActiveScene.Add("figure");
        _arm = figure.AddChild(new SceneObject("Arm")).Transform;
        _listener = figure.Add<Listener>();
        _animator = figure.Add(new Animator
        {
            Controller = new AnimatorController
            {
                Rig = s_rig,
                Parameters = [new("speed"), new("attack", AnimatorParameterKind.Trigger)],
                Layers =
                [
                    new AnimatorLayer("Base",
                        new AnimatorState("Idle", At(0)) { Transitions = [new("Walk", new AnimatorCondition("speed", Comparison.Above, 0.1f)) { Seconds = 0.2f }] },
                        new AnimatorState("Walk", At(2)) { Transitions = [new("Idle", new AnimatorCondition("speed", Comparison.Below, 0.1f))] },
                        new AnimatorState("Attack", new Clip("Attack", 1, (pose, time, _) => pose[1].Position = Vector3.UnitY * time)
                        {
                            Events = [new ClipEvent(0.5f, "AttackConnect", "left")],
                        }, "Busy")
                        { Transitions = [new("Idle") { ExitTime = 1, Seconds = 0 }] })
                    { FromAny = [new("Attack", "attack") { Seconds = 0 }] },
                ],
            },
        });
    }

    [Fact]
    public void States_follow_parameters_and_movements_blend()
    {
        Frames(2);
        Assert.True(_animator.Current().IsName("Idle"));
        _animator.SetFloat("speed", 1);
        _animator.SetFloat("absent", 1);
        Frames(2);
        Assert.True(_animator.Next().IsName("Walk"));
        Assert.InRange(_arm.LocalPosition.X, 0.1f, 1.9f);
        Frames(3);
        Assert.True(_animator.Current().IsName("Walk"));
        Assert.Equal(2, _arm.LocalPosition.X, 3);
    }

    [Fact]
    public void A_trigger_fires_once_and_its_clip_calls_the_named_operation()
    {
        _animator.SetTrigger("attack");
        Frames(4);
        Assert.True(_animator.Current().IsTag("Busy"));
        Assert.Equal("", _listener.Heard);
        Frames(3);
        Assert.Equal("left", _listener.Heard);
        Frames(6);
        Assert.True(_animator.Current().IsName("Idle"));
        Frames(12);
        Assert.Equal("left", _listener.Heard);
    }

    private static Clip At(float x) => new("At" + x, 1, (pose, _, _) => pose[1].Position = new Vector3(x, 0, 0), loops: true);

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            _world.Frame(0.1f);
    }

    private sealed class Listener : SceneComponent
    {
        public string Heard { get; private set; } = "";

        private void AttackConnect(string hand) => Heard += hand;
    }
}
