namespace Ashmere.Model.Content;

/// <summary>One tier of the PvP mode.</summary>
public sealed class PvpTier : PvpStage;
