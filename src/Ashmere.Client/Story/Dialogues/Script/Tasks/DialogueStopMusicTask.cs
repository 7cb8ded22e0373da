namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>Silence.</summary>
public sealed class DialogueStopMusicTask : DialogueTask
{
    public override bool Validate(string[] parameters) => true;

    public override void Reset(string[] parameters)
    {
    }

    public override IEnumerator Execute(DialogueContext context)
    {
        context.Audio.StopMusic();
        yield break;
    }
}
