namespace Ashmere.Dialogue.Interpreter;

using System.Globalization;

/// <summary>Reads the scripts of dialogues, and plays them step by step. Steps that it can't read are left out.</summary>
public sealed class DialogueInterpreter
{
    private readonly Dictionary<ushort, DialogueTask> _knownTasks = DialogueInstructionDefinition.InstructionCodes
        .Where(code => code != DialogueInstructionCode.Error)
        .ToDictionary(code => (ushort)code, code => DialogueInstructionDefinition.GetTaskForInstructionCode(code)!);

    private readonly List<DialogueInstruction> _instructions = [];

    public bool IsExecuting { get; private set; }

    public int InstructionCount => _instructions.Count;

    public DialogueInstruction GetInstruction(int index) => _instructions[index];

    /// <summary>Appends a script to those before it.</summary>
    /// <param name="script">Null is empty.</param>
    /// <param name="keepInvalidInstructions">As errors, for those who write scripts.</param>
    public void AddScript(string? script, bool keepInvalidInstructions)
    {
        ThrowIfExecuting();
        foreach (var step in (script ?? "").Split(DialogueInstructionDefinition.InstructionSeparator).Where(step => !string.IsNullOrWhiteSpace(step)))
        {
            var fields = step.Trim().Split(DialogueInstructionDefinition.InstructionParameterSeparator);
            string[] parameters = [.. fields.Skip(1).Select(field => field.Trim())];
            if (ushort.TryParse(fields[0].Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out var code)
                && _knownTasks.TryGetValue(code, out var task) && task.Validate(parameters))
                _instructions.Add(new((DialogueInstructionCode)code, parameters));
            else if (keepInvalidInstructions)
                _instructions.Add(new(DialogueInstructionCode.Error, fields));
        }
    }

    public void ClearInstructions()
    {
        ThrowIfExecuting();
        _instructions.Clear();
    }

    public IEnumerator Execute(DialogueContext context)
    {
        ThrowIfExecuting();
        IsExecuting = true;
        foreach (var instruction in _instructions.Where(instruction => instruction.Code != DialogueInstructionCode.Error))
        {
            var task = _knownTasks[(ushort)instruction.Code];
            task.Reset(instruction.Parameters);
            yield return task.Execute(context);
        }

        IsExecuting = false;
    }

    private void ThrowIfExecuting()
    {
        if (IsExecuting)
            throw new InvalidOperationException(nameof(IsExecuting));
    }
}
