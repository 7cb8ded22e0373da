namespace Ashmere.UX.Popup;

/// <summary>Something that awaits a player who comes back.</summary>
/// <param name="Kind">Has a sign of its own.</param>
/// <param name="Title">What it is.</param>
/// <param name="Detail">What it brings, or how long it is there.</param>
/// <param name="Go">Leads there from the map.</param>
public sealed record Homecoming(HomecomingKind Kind, string Title, string Detail, Action Go);
