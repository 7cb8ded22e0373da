namespace Ashmere.Model.Storyline;

public enum StorylineMissionExistence : byte
{
    DoesNotExist = 0,
    Exists = 1,

    /// <summary>After the last mission there is; a later version may bring more.</summary>
    ComingInTheFuture = 2,
}
