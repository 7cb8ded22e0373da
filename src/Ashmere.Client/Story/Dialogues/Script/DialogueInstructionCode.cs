namespace Ashmere.Dialogue.Interpreter;

/// <summary>What a step of a dialogue does. Scripts name it by its number.</summary>
public enum DialogueInstructionCode : ushort
{
    /// <summary>A step that nobody could read.</summary>
    Error = 0,
    DebugLog = 1,
    WaitSeconds = 2,
    ShowPosingCharacter = 3,
    HideCharacter = 4,
    ShowEnvironment = 5,
    ShowMessageBox = 6,
    PlaySoundEffect = 7,
    PlayMusic = 8,
    StopMusic = 9,
    Fade = 10,
    ShowStorylineMessageBox = 11,
    ChangeIntegerVariable = 12,
    ChangeBooleanVariable = 13,
}
