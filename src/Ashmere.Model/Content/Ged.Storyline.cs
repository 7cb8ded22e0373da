namespace Ashmere.Model.Content;

using Ashmere.Model.Storyline;

public sealed partial class Ged
{
    /// <summary>The storyline's missions in chapters.</summary>
    public StorylineLookup StorylineLookup { get; set; } = null!;
}
