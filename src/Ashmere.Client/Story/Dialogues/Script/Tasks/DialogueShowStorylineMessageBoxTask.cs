namespace Ashmere.Dialogue.Interpreter.Tasks;

using Ashmere.Dialogue.Variables;

/// <summary>The next line of what is said before or after a mission of the campaign.</summary>
public sealed class DialogueShowStorylineMessageBoxTask : DialogueTask
{
    private bool _autoClose;

    public override bool Validate(string[] parameters) => Has<bool>(parameters, 0);

    public override void Reset(string[] parameters) => _autoClose = Read<bool>(parameters[0]);

    public override IEnumerator Execute(DialogueContext context)
    {
        var variables = context.Variables;
        if (!variables.Contains(DialogueBooleanVariable.StorylineIntro) && StoryManager.Instance.Player is { } player
            && DialogueData.FindMission(Ged.Instance.StorylineLookup, player, out var isIntro) is { } mission)
            (variables[DialogueBooleanVariable.StorylineIntro], variables[DialogueIntegerVariable.StorylineUid]) = (isIntro, mission.Uid);

        var line = ++variables[DialogueIntegerVariable.StorylineMessageIndex];
        StorylineLocalization.GetMissionDialogueMessage(
            variables[DialogueBooleanVariable.StorylineIntro], variables[DialogueIntegerVariable.StorylineUid], line, out var actor, out var message);
        return context.Visual.Say(actor, message, _autoClose);
    }
}
