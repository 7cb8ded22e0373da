namespace Ashmere.Dialogue.Interpreter.Tasks;

using Korvane.Sdk.Logging;

/// <summary>For those who write scripts.</summary>
public sealed class DialogueDebugLogTask : DialogueTask
{
    private static readonly ILog s_log = LogManager.GetLogger<DialogueDebugLogTask>();

    private string _message = "";
    private int _severity;

    public override bool Validate(string[] parameters) => parameters.Length > 0 && (parameters.Length == 1 || Has<int>(parameters, 1));

    public override void Reset(string[] parameters) => (_message, _severity) = (parameters[0], parameters.Length > 1 ? Math.Clamp(Read<int>(parameters[1]), 0, 2) : 0);

    public override IEnumerator Execute(DialogueContext context)
    {
        var message = _message;
        Action<LogEntryFactoryDelegate> write = _severity switch { 0 => s_log.Info, 1 => s_log.Warn, _ => s_log.Error };
        write(() => message);
        yield break;
    }
}
