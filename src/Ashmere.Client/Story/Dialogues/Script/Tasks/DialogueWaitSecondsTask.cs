namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>A pause.</summary>
public sealed class DialogueWaitSecondsTask : DialogueTask
{
    private Wait _wait = Wait.Seconds(0);

    public override bool Validate(string[] parameters) => Has<float>(parameters, 0);

    public override void Reset(string[] parameters) => _wait = Wait.Seconds(Read<float>(parameters[0]));

    public override IEnumerator Execute(DialogueContext context)
    {
        yield return _wait;
    }
}
