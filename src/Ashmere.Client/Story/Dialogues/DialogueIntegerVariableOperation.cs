namespace Ashmere.Dialogue.Variables;

public enum DialogueIntegerVariableOperation : byte
{
    Set = 0,
    Add = 1,
    Subtract = 2,
    Multiply = 3,
    Divide = 4,
    Mod = 5,
    Or = 6,
    And = 7,
    Xor = 8,
    Lsh = 9,
    Rsh = 10,
    Not = 11,
}
