namespace Ashmere.Dialogue.Variables;

/// <summary>What a dialogue remembers between its steps. Unset variables are false or 0.</summary>
public sealed class DialogueVariableManager
{
    private readonly Dictionary<DialogueBooleanVariable, bool> _booleans = [];
    private readonly Dictionary<DialogueIntegerVariable, int> _integers = [];

    public bool this[DialogueBooleanVariable variable]
    {
        get => _booleans.GetValueOrDefault(variable);
        set => _booleans[variable] = value;
    }

    public int this[DialogueIntegerVariable variable]
    {
        get => _integers.GetValueOrDefault(variable);
        set => _integers[variable] = value;
    }

    public bool Contains(DialogueBooleanVariable variable) => _booleans.ContainsKey(variable);

    public bool Contains(DialogueIntegerVariable variable) => _integers.ContainsKey(variable);

    /// <summary>An operation that doesn't exist changes nothing.</summary>
    public void Apply(DialogueBooleanVariable variable, DialogueBooleanVariableOperation operation, bool rhs)
    {
        if (!Enum.IsDefined(operation))
            return;
        var value = this[variable];
        this[variable] = operation switch
        {
            DialogueBooleanVariableOperation.Or => value | rhs,
            DialogueBooleanVariableOperation.And => value & rhs,
            DialogueBooleanVariableOperation.Xor => value ^ rhs,
            DialogueBooleanVariableOperation.Not => !value,
            _ => rhs,
        };
    }

    /// <inheritdoc cref="Apply(DialogueBooleanVariable, DialogueBooleanVariableOperation, bool)"/>
    public void Apply(DialogueIntegerVariable variable, DialogueIntegerVariableOperation operation, int rhs)
    {
        if (!Enum.IsDefined(operation))
            return;
        var value = this[variable];
        this[variable] = operation switch
        {
            DialogueIntegerVariableOperation.Add => value + rhs,
            DialogueIntegerVariableOperation.Subtract => value - rhs,
            DialogueIntegerVariableOperation.Multiply => value * rhs,
            // The lowest number has no positive counterpart.
            DialogueIntegerVariableOperation.Divide => rhs == 0 ? 0 : rhs == -1 ? -value : value / rhs,
            DialogueIntegerVariableOperation.Mod => rhs == 0 ? value : rhs == -1 ? 0 : value % rhs,
            DialogueIntegerVariableOperation.Or => value | rhs,
            DialogueIntegerVariableOperation.And => value & rhs,
            DialogueIntegerVariableOperation.Xor => value ^ rhs,
            DialogueIntegerVariableOperation.Lsh => value << rhs,
            DialogueIntegerVariableOperation.Rsh => value >> rhs,
            DialogueIntegerVariableOperation.Not => ~value,
            _ => rhs,
        };
    }
}
