namespace Ashmere.Dialogue.Variables;

public enum DialogueBooleanVariableOperation : byte
{
    Set = 0,
    Or = 1,
    And = 2,
    Xor = 3,
    Not = 4,
}
