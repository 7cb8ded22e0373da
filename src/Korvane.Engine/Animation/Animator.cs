/*
 * Runs a state machine for each layer of a controller and blends the poses they sample into one
 * for the rig. AnimationService calls Advance in each animation phase, which leads to Evaluate;
 * there each LayerRun moves its times, raises clip events, follows transitions and adds its pose,
 * in the order of the layers. Parameters of all kinds lie as floats in one array, by their place
 * in the controller. Whatever needs this state calls Bind first, which builds it for the present
 * controller. The layers share two working poses, so they have to run one after another.
 */
namespace Korvane.Engine;

/// <summary>
/// Plays the movements of a controller on the object and what is below it. Game logic sets parameters and waits for
/// states and events. A parameter that the controller doesn't have is ignored.
/// </summary>
public sealed class Animator : SceneComponent, IAnimationValues
{
    private AnimatorController? _bound;
    private float[] _values = [];
    private LayerRun[] _layers = [];
    private BoundRig _rig = null!;
    private Pose _result = null!, _current = null!, _next = null!;

    public AnimatorController? Controller { get; set; }

    /// <summary>Clips to play in place of others, by the name of the replaced one.</summary>
    public Dictionary<string, Clip>? Overrides { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Goes on while the game's time stands still, as panels do.</summary>
    public bool Unscaled { get; set; }

    public bool Has(string parameter) => Controller != null && Controller.Find(parameter) >= 0;

    public void SetFloat(string name, float value) => Set(name, value);

    /// <summary>Moves the value towards the target so that about two thirds of the way take the damping time.</summary>
    public void SetFloat(string name, float target, float damping, float delta)
    {
        var now = GetFloat(name);
        // The share depends only on the time that passed: with a damping of 0.1, one step of 0.1
        // covers 63% of the way, and so do two steps of 0.05.
        Set(name, damping <= 0 ? target : now + (target - now) * (1 - MathF.Exp(-delta / damping)));
    }

    public void SetInteger(string name, int value) => Set(name, value);
    public void SetBool(string name, bool value) => Set(name, value ? 1 : 0);
    /// <summary>
    /// Stays on until a transition that tests it is taken, or until ResetTrigger.
    /// </summary>
    public void SetTrigger(string name) => Set(name, 1);
    public void ResetTrigger(string name) => Set(name, 0);

    public float GetFloat(string name)
    {
        Bind();
        // Without a controller, or with an unknown name, the pattern fails and the answer is 0.
        return Controller?.Find(name) is >= 0 and var place ? _values[place] : 0;
    }

    public bool GetBool(string name) => GetFloat(name) != 0;
    public int GetInteger(string name) => (int)GetFloat(name);

    public int FindLayer(string name) => Controller == null ? -1 : Array.FindIndex(Controller.Layers, l => l.Name == name);

    public void SetLayerWeight(int layer, float weight)
    {
        Bind();
        // As an unsigned number -1 is huge, so the answer of FindLayer for an unknown name is
        // ignored here.
        if ((uint)layer < (uint)_layers.Length)
            _layers[layer].Weight = weight;
    }

    public AnimatorStateInfo Current(int layer = 0) => Info(layer, next: false);

    /// <summary>What the layer is blending into; nothing exists there outside a transition.</summary>
    public AnimatorStateInfo Next(int layer = 0) => Info(layer, next: true);

    public bool InTransition(int layer = 0) => Next(layer).Exists;

    public bool HasState(string state, int layer = 0) =>
        Controller != null && (uint)layer < (uint)Controller.Layers.Length && Controller.Layers[layer].Find(state) >= 0;

    /// <summary>Goes to a state at once, or within the blend time; an unknown one is ignored.</summary>
    public void Play(string state, int layer = 0, float time = 0, float blend = 0)
    {
        Bind();
        if (!HasState(state, layer))
            return;
        var run = _layers[layer];
        // The time counts in lengths of the clip: 0.5 starts in its middle.
        run.Begin(this, run.Layer.Find(state), blend, time);
    }

    /// <summary>Advances by a time and poses the rig now, in place of waiting for the frame's animation.</summary>
    public void Evaluate(float seconds)
    {
        Bind();
        if (Controller == null)
            return;
        // The result begins at rest each time, so nothing of the last frame adds up.
        _result.Take(_rig.Rest);
        foreach (var run in _layers)
            run.Advance(this, seconds);
        _rig.Apply(_result);
    }

    /// <summary>Begins anew, also with what was added below the object meanwhile.</summary>
    public void Restart()
    {
        // Makes Bind build everything again: parameters go back to their start values, layers to
        // their first state and their own weights.
        _bound = null;
        Bind();
    }

    protected internal override void OnEnable() => World.Use<AnimationService>().Animators.Add(this);
    protected internal override void OnDisable() => World.Use<AnimationService>().Animators.Remove(this);

    internal void Advance() => Evaluate((Unscaled ? World.Clock.UnscaledDelta : World.Clock.Delta) * Speed);

    private void Set(string name, float value)
    {
        Bind();
        if (Controller?.Find(name) is >= 0 and var place)
            _values[place] = value;
    }

    private AnimatorStateInfo Info(int layer, bool next)
    {
        Bind();
        return (uint)layer < (uint)_layers.Length ? _layers[layer].Info(this, next) : default;
    }

    /// <summary>
    /// Does nothing while the controller stays the same. With a new one, parameter values, layer
    /// weights and running states of the old one are lost.
    /// </summary>
    private void Bind()
    {
        if (_bound == Controller || Controller == null)
            return;
        _bound = Controller;
        _values = [.. Controller.Parameters.Select(p => p.Start)];
        _layers = [.. Controller.Layers.Select(l => new LayerRun(l))];
        _rig = new BoundRig(Controller.Rig, Owner);
        _result = _rig.NewPose();
        _current = _rig.NewPose();
        _next = _rig.NewPose();
    }

    private bool Holds(AnimatorTransition transition)
    {
        // All conditions have to hold; a transition without any depends on its exit time alone. An
        // unknown parameter reads as 0, so IsOff holds for it.
        foreach (var condition in transition.Conditions)
        {
            var value = GetFloat(condition.Parameter);
            var holds = condition.Comparison switch
            {
                Comparison.IsOn => value != 0,
                Comparison.IsOff => value == 0,
                Comparison.Above => value > condition.Value,
                Comparison.Below => value < condition.Value,
                _ => value == condition.Value,
            };
            if (!holds)
                return false;
        }

        return true;
    }

    private void ConsumeTriggers(AnimatorTransition transition)
    {
        foreach (var condition in transition.Conditions)
        {
            // Only triggers are used up; booleans and numbers stay as the game set them.
            if (Controller!.Find(condition.Parameter) is >= 0 and var place && Controller.Parameters[place].Kind == AnimatorParameterKind.Trigger)
                _values[place] = 0;
        }
    }

    /// <summary>
    /// Looked up at each use, so a change of Overrides shows at the next step, and the state keeps
    /// its time.
    /// </summary>
    private Clip? ClipOf(AnimatorState state) =>
        state.Clip != null && Overrides != null && Overrides.TryGetValue(state.Clip.Name, out var other) ? other : state.Clip;

    /// <summary>One layer's way through its states.</summary>
    private sealed class LayerRun(AnimatorLayer layer)
    {
        /// <summary>
        /// -1 means none: no state before the first one begins, no target outside a transition.
        /// </summary>
        private int _state = -1, _target = -1;
        /// <summary>
        /// The first two count in lengths of the clip and grow past 1 when it goes round; _blend
        /// runs from 0 to 1 over _blendSeconds.
        /// </summary>
        private float _time, _targetTime, _blend, _blendSeconds;

        public AnimatorLayer Layer { get; } = layer;
        public float Weight { get; set; } = layer.Weight;

        public AnimatorStateInfo Info(Animator animator, bool next)
        {
            // Before the first step this already names state 0, where the layer will begin.
            var state = next ? _target : Math.Max(_state, 0);
            if (state < 0 || Layer.States.Length == 0)
                return default;
            var shown = Layer.States[state];
            return new AnimatorStateInfo(shown.Name, shown.Tag, next ? _targetTime : _time, animator.ClipOf(shown));
        }

        public void Begin(Animator animator, int state, float blend, float time)
        {
            // A blend that is cut short goes on from the state that it was heading for.
            if (_target >= 0)
                Arrive(animator);
            // In a blend the new state is entered at once, while the old one is left only in
            // Arrive. Without a state to blend from, the change is immediate.
            if (blend > 0 && _state >= 0)
            {
                (_target, _targetTime, _blend, _blendSeconds) = (state, time, 0, blend);
                Layer.States[state].Entered?.Invoke(animator);
                return;
            }

            if (_state >= 0)
                Layer.States[_state].Exited?.Invoke(animator);
            (_state, _time) = (state, time);
            Layer.States[state].Entered?.Invoke(animator);
        }

        public void Advance(Animator animator, float seconds)
        {
            if (Layer.States.Length == 0)
                return;
            if (_state < 0)
                Begin(animator, 0, 0, 0);

            Step(animator, Layer.States[_state], ref _time, seconds);
            if (_target >= 0)
            {
                Step(animator, Layer.States[_target], ref _targetTime, seconds);
                // Never divides by zero, as Begin sets a target only with a blend above 0. A blend
                // of 0.5 seconds gains 0.25 from a step of 0.125.
                _blend += seconds / _blendSeconds;
                if (_blend >= 1)
                    Arrive(animator);
            }

            // No transition is followed during a blend, but one may start in the same step in
            // which a blend ends.
            if (_target < 0)
                FollowTransitions(animator);
            Show(animator);
        }

        private void FollowTransitions(Animator animator)
        {
            foreach (var transition in Layer.FromAny)
            {
                // Without this check a condition that stays true would begin the same state anew
                // again and again.
                if ((transition.Restarts || Layer.States[_state].Name != transition.To) && Take(animator, transition))
                    return;
            }

            foreach (var transition in Layer.States[_state].Transitions)
            {
                if (Take(animator, transition))
                    return;
            }
        }

        private bool Take(Animator animator, AnimatorTransition transition)
        {
            // The time isn't wrapped, so an exit time of 0.9 is also met in every later round of a
            // loop.
            if (_time < transition.ExitTime || !animator.Holds(transition))
                return false;
            var to = Layer.Find(transition.To);
            if (to < 0)
                throw new InvalidOperationException($"Layer '{Layer.Name}' has no state '{transition.To}'.");
            // Comes before Begin, so that a trigger set by an Entered or Exited handler isn't
            // wiped.
            animator.ConsumeTriggers(transition);
            Begin(animator, to, transition.Seconds, 0);
            return true;
        }

        private void Arrive(Animator animator)
        {
            // The fields change before the call, so the handler already sees the new state and may
            // call Play.
            var left = _state;
            (_state, _time, _target) = (_target, _targetTime, -1);
            Layer.States[left].Exited?.Invoke(animator);
        }

        private static void Step(Animator animator, AnimatorState state, ref float time, float seconds)
        {
            var clip = animator.ClipOf(state);
            var speed = state.Speed * (clip?.Pace?.Invoke(animator) ?? 1);
            var before = time;
            // A clip of 2 seconds gains 0.05 from a step of 0.1 at speed 1. A state without a clip
            // counts as one second long, and the lower bound keeps a clip of no length from
            // dividing by zero.
            time += seconds * speed / Math.Max(clip?.Seconds ?? 1, 1e-4f);
            if (clip != null)
                ClipEvent.Raise(clip, before, time, animator.Owner);
        }

        private void Show(Animator animator)
        {
            // Only the pose is skipped: a layer without weight still moves through its states and
            // raises events.
            if (Weight <= 0)
                return;
            // Clears what the layer before left in the shared pose.
            animator._current.Take(animator._rig.Rest);
            Sample(animator, Layer.States[_state], _time, animator._current);
            if (_target >= 0)
            {
                animator._next.Take(animator._rig.Rest);
                Sample(animator, Layer.States[_target], _targetTime, animator._next);
                var eased = Smooth.Ease(_blend);
                // A state without a clip has no pose to blend from, so the target's is taken whole
                // and the share below does the fading. With a weight of 0.8 and an eased blend of
                // 0.25, the layer counts 0.2.
                if (Layer.States[_state].Clip == null)
                    animator._current.Take(animator._next);
                else
                    animator._current.Blend(animator._next, eased);
                // A layer that wakes from a state without a clip, or goes back to one, fades as a whole.
                var share = Layer.States[_state].Clip == null ? eased : Layer.States[_target].Clip == null ? 1 - eased : 1;
                animator._result.Blend(animator._current, Weight * share, Layer.Mask);
                return;
            }

            animator._result.Blend(animator._current, Weight, Layer.Mask);
        }

        private static void Sample(Animator animator, AnimatorState state, float time, Pose pose)
        {
            // A loop at 2.25 samples 0.25; any other clip holds its last pose after 1.
            if (animator.ClipOf(state) is { } clip)
                clip.Function(pose, clip.Loops ? time - MathF.Floor(time) : Math.Clamp(time, 0, 1), animator);
        }
    }
}
