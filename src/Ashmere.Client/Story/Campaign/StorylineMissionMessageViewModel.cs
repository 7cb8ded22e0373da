namespace Ashmere.UX.Popup;

/// <param name="Text">In quotation marks.</param>
public sealed record StorylineMissionMessageViewModel(string Text);
