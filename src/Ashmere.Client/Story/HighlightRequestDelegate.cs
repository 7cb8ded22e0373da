namespace Ashmere.StoryEngine;

/// <summary>Answers null unless it is the one that is looked for.</summary>
public delegate ITrackable? HighlightRequestDelegate(HighlightTarget t);
