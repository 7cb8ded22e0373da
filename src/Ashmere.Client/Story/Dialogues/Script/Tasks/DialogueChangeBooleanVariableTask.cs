namespace Ashmere.Dialogue.Interpreter.Tasks;

using Ashmere.Dialogue.Variables;

/// <summary>Chooses between what is said before a mission and after it.</summary>
public sealed class DialogueChangeBooleanVariableTask : DialogueTask
{
    private DialogueBooleanVariable _variable;
    private DialogueBooleanVariableOperation _operation;
    private bool _value;

    public override bool Validate(string[] parameters) => Has<ushort>(parameters, 0) && Has<byte>(parameters, 1) && Has<bool>(parameters, 2);

    public override void Reset(string[] parameters) => (_variable, _operation, _value) = (
        (DialogueBooleanVariable)Read<ushort>(parameters[0]), (DialogueBooleanVariableOperation)Read<byte>(parameters[1]), Read<bool>(parameters[2]));

    public override IEnumerator Execute(DialogueContext context)
    {
        context.Variables.Apply(_variable, _operation, _value);
        yield break;
    }
}
