namespace Ashmere.Model.Storyline;

public enum StorylineMissionCompletion : byte
{
    Locked = 0,
    Unlocked = 1,
    Started = 2,
    Finished = 3,
}
