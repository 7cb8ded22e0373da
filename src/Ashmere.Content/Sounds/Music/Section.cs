namespace Ashmere.Content.Sounds.Music;

/// <summary>A stretch of music: a chord for each bar, and who plays what.</summary>
public sealed record Section(string Chords, params Part[] Parts);
