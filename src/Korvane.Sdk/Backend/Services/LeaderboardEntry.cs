/*
 * Pairs an entry's id, null until set, with its score.
 */
namespace Vexo.Sdk;

public sealed class LeaderboardEntry
{
    public string? Id { get; set; }

    public int Score { get; set; }
}
