namespace Ashmere.Dialogue.Variables;

public enum DialogueIntegerVariable : ushort
{
    /// <summary>That of the mission.</summary>
    StorylineUid = 0,

    /// <summary>The line said last.</summary>
    StorylineMessageIndex = 1,
}
