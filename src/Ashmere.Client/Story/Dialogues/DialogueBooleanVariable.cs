namespace Ashmere.Dialogue.Variables;

public enum DialogueBooleanVariable : ushort
{
    /// <summary>What is said before the mission rather than after it.</summary>
    StorylineIntro = 0,
}
