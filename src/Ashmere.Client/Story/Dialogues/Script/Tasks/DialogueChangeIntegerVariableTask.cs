namespace Ashmere.Dialogue.Interpreter.Tasks;

using Ashmere.Dialogue.Variables;

/// <summary>Chooses other lines.</summary>
public sealed class DialogueChangeIntegerVariableTask : DialogueTask
{
    private DialogueIntegerVariable _variable;
    private DialogueIntegerVariableOperation _operation;
    private int _value;

    public override bool Validate(string[] parameters) => Has<ushort>(parameters, 0) && Has<byte>(parameters, 1) && Has<int>(parameters, 2);

    public override void Reset(string[] parameters) => (_variable, _operation, _value) = (
        (DialogueIntegerVariable)Read<ushort>(parameters[0]), (DialogueIntegerVariableOperation)Read<byte>(parameters[1]), Read<int>(parameters[2]));

    public override IEnumerator Execute(DialogueContext context)
    {
        context.Variables.Apply(_variable, _operation, _value);
        yield break;
    }
}
