namespace Ashmere.UX;

/// <summary>One item of an endless row.</summary>
public sealed record LoopItem(UiRect Rect, UiGroup Group);
