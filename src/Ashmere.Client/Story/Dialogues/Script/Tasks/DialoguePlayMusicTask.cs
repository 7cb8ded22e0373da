namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>Music in place of the map's.</summary>
public sealed class DialoguePlayMusicTask : DialogueTask
{
    private string _musicId = "";

    public override bool Validate(string[] parameters) => Has(parameters, 0) && IsMusic(parameters[0]);

    public override void Reset(string[] parameters) => _musicId = parameters[0];

    public override IEnumerator Execute(DialogueContext context)
    {
        context.Audio.PlayMusic(_musicId);
        yield break;
    }

    /// <summary>Some scripts have it misspelt.</summary>
    internal static bool IsMusic(string audioEvent) =>
        audioEvent.Contains("music", StringComparison.OrdinalIgnoreCase) || audioEvent.Contains("msuci", StringComparison.OrdinalIgnoreCase);
}
