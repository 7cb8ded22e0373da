namespace Ashmere.UX.Popup;

/// <summary>One thing that a level changes.</summary>
/// <param name="Label">What it is.</param>
/// <param name="LeftAmount">As it was; empty for something new.</param>
/// <param name="RightAmount">As it will be.</param>
/// <param name="Icon">Its sign.</param>
public sealed record SafehouseLevelUpItem(string Label, string LeftAmount, string RightAmount, Sprite? Icon);
