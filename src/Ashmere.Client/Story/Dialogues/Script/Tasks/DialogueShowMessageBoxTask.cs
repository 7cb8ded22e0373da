namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>A line with texts of its own.</summary>
public sealed class DialogueShowMessageBoxTask : DialogueTask
{
    private string _characterName = "", _message = "";
    private bool _autoClose;

    public override bool Validate(string[] parameters) => Has<bool>(parameters, 2);

    public override void Reset(string[] parameters) => (_characterName, _message, _autoClose) = (parameters[0], parameters[1], Read<bool>(parameters[2]));

    public override IEnumerator Execute(DialogueContext context) => context.Visual.Say(
        _characterName == "" ? "" : Localization.Instance.GetUnformattedText(_characterName), Localization.Instance.GetUnformattedText(_message), _autoClose);
}
