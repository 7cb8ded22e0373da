namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>Anything that is heard but music.</summary>
public sealed class DialoguePlaySoundEffectTask : DialogueTask
{
    private string _soundEffectId = "";

    public override bool Validate(string[] parameters) => Has(parameters, 0) && !DialoguePlayMusicTask.IsMusic(parameters[0]);

    public override void Reset(string[] parameters) => _soundEffectId = parameters[0];

    public override IEnumerator Execute(DialogueContext context)
    {
        context.Audio.PlaySoundEffect(_soundEffectId);
        yield break;
    }
}
