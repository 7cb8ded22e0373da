namespace Ashmere.Dialogue.Interpreter;

using Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>The language of dialogues: "5,Street; 11,true" shows a place, and then somebody's words.</summary>
public static class DialogueInstructionDefinition
{
    public const char InstructionSeparator = ';';
    public const char InstructionParameterSeparator = ',';

    public static DialogueInstructionCode[] InstructionCodes { get; } = Enum.GetValues<DialogueInstructionCode>();

    public static string GetInstructionName(DialogueInstructionCode code, bool includeNumber) => includeNumber ? $"[{(ushort)code}] {code}" : $"{code}";

    public static string[] GetInstructionDefaultParameters(DialogueInstructionCode code) => code switch
    {
        DialogueInstructionCode.DebugLog => ["Hello World!", "0"],
        DialogueInstructionCode.WaitSeconds => ["1"],
        DialogueInstructionCode.ShowPosingCharacter => ["HeroTolvar", "LeftClose", "0"],
        DialogueInstructionCode.HideCharacter => ["HeroTolvar"],
        DialogueInstructionCode.ShowEnvironment => ["UrbanAlley"],
        DialogueInstructionCode.ShowMessageBox => ["ActorLocalizationId", "MessageLocalizationId", "True"],
        DialogueInstructionCode.PlaySoundEffect => ["Combat/PistolShot"],
        DialogueInstructionCode.PlayMusic => ["Music/Theme"],
        DialogueInstructionCode.Fade => ["1", "False"],
        DialogueInstructionCode.ShowStorylineMessageBox => ["True"],
        DialogueInstructionCode.ChangeIntegerVariable => ["0", "0", "0"],
        DialogueInstructionCode.ChangeBooleanVariable => ["0", "0", "True"],
        _ => [],
    };

    public static DialogueTask? GetTaskForInstructionCode(DialogueInstructionCode code) => code switch
    {
        DialogueInstructionCode.DebugLog => new DialogueDebugLogTask(),
        DialogueInstructionCode.WaitSeconds => new DialogueWaitSecondsTask(),
        DialogueInstructionCode.ShowPosingCharacter => new DialogueShowPosingCharacterTask(),
        DialogueInstructionCode.HideCharacter => new DialogueHideCharacterTask(),
        DialogueInstructionCode.ShowEnvironment => new DialogueShowEnvironmentTask(),
        DialogueInstructionCode.ShowMessageBox => new DialogueShowMessageBoxTask(),
        DialogueInstructionCode.PlaySoundEffect => new DialoguePlaySoundEffectTask(),
        DialogueInstructionCode.PlayMusic => new DialoguePlayMusicTask(),
        DialogueInstructionCode.StopMusic => new DialogueStopMusicTask(),
        DialogueInstructionCode.Fade => new DialogueFadeTask(),
        DialogueInstructionCode.ShowStorylineMessageBox => new DialogueShowStorylineMessageBoxTask(),
        DialogueInstructionCode.ChangeIntegerVariable => new DialogueChangeIntegerVariableTask(),
        DialogueInstructionCode.ChangeBooleanVariable => new DialogueChangeBooleanVariableTask(),
        _ => null,
    };
}
