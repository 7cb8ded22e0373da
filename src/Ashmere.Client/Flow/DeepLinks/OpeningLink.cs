namespace Ashmere.States;

/// <summary>With which link the system opened the game, if it did.</summary>
public sealed class OpeningLink : WorldService
{
    public string? Address { get; set; }
}
