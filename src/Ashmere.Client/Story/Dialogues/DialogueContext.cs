namespace Ashmere.Dialogue;

using Ashmere.Dialogue.Audio;
using Ashmere.Dialogue.Interpreter;
using Ashmere.Dialogue.Variables;
using Ashmere.Dialogue.Visual;
using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>One dialogue, from its first step until the game goes on where it leads.</summary>
public sealed class DialogueContext
{
    private static readonly ILog s_log = LogManager.GetLogger<DialogueContext>();

    private FrameRoutine? _run;
    private bool _skip;

    public DialogueContext(DialoguePopup popup, DialogueData data)
    {
        Data = data;
        Visual = World.Current.Find<DialogueVisualManager>() ?? throw new InvalidOperationException("There is no stage for a dialogue.");
        Visual.Initialize(popup, Skip);
    }

    public DialogueData Data { get; }

    public DialogueAudioManager Audio { get; } = new();

    public DialogueVisualManager Visual { get; }

    public DialogueVariableManager Variables { get; } = new();

    public void Run(DialogueInterpreter interpreter)
    {
        if (_run != null)
            throw new InvalidOperationException();
        interpreter.AddScript(Data.Script, keepInvalidInstructions: false);
        _run = FrameRoutineRunner.Instance.StartRoutine(RunInternal(interpreter.Execute(this)));
    }

    /// <summary>Goes on at once with what comes after the dialogue. False when that is under way already.</summary>
    public bool Skip()
    {
        if (_run == null || _skip)
            return false;
        _skip = true;
        StateManager.Instance.ApplyStateTransition(Data.Transition);
        return true;
    }

    /// <summary>Ends the dialogue wherever it is, and clears the stage.</summary>
    public void Stop()
    {
        _run?.Stop();
        _run = null;
        _skip = false;
        Visual.Reset();
    }

    /// <summary>Steps through the tasks itself, because one that fails must not leave the player in front of a silent stage.</summary>
    private IEnumerator RunInternal(IEnumerator script)
    {
        var calls = new Stack<IEnumerator>([script]);
        while (calls.TryPeek(out var call))
        {
            try
            {
                if (!call.MoveNext())
                {
                    calls.Pop();
                    continue;
                }
            }
            catch (Exception error)
            {
                s_log.Warn(() => $"[Dialogue] Error was thrown: {error.Message}");
                break;
            }

            if (call.Current is IEnumerator task)
                calls.Push(task);
            else
                yield return call.Current;
        }

        if (!_skip)
            StateManager.Instance.ApplyStateTransition(Data.Transition);
    }
}
