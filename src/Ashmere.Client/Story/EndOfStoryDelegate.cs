namespace Ashmere.StoryEngine;

public delegate void EndOfStoryDelegate();
