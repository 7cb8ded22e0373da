namespace Ashmere.Model.Content;

/// <summary>One league of the PvP mode.</summary>
public sealed class PvpLeague : PvpStage;
