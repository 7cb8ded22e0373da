namespace Ashmere.Dialogue.Interpreter;

using System.Globalization;

/// <summary>One step of a dialogue.</summary>
/// <param name="code">What it does.</param>
/// <param name="parameters">Null for an example of its kind.</param>
public readonly struct DialogueInstruction(DialogueInstructionCode code, string[]? parameters = null)
{
    public DialogueInstructionCode Code { get; } = code;

    public string[] Parameters { get; } = parameters ?? DialogueInstructionDefinition.GetInstructionDefaultParameters(code);

    /// <summary>As it stands in a script.</summary>
    public override string ToString() => Code == DialogueInstructionCode.Error ? "" : string.Join(
        DialogueInstructionDefinition.InstructionParameterSeparator,
        Parameters.Select(parameter => parameter.Trim()).Prepend(((ushort)Code).ToString(CultureInfo.InvariantCulture))) + DialogueInstructionDefinition.InstructionSeparator;
}
