namespace Ashmere.Model;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// Reads the numbers in the ids of tournaments. Designers count from 1 in their rows; all other ids count from 0.
/// An id that can't be read gives false and zeros.
/// </summary>
public static partial class TournamentParser
{
    public static bool TryParseConfigId(string? id, out int tournament)
    {
        Span<int> numbers = stackalloc int[1];
        var success = TryParse(TournamentRowId(), id, numbers);
        tournament = numbers[0];
        return success;
    }

    public static bool TryParseConfigId(string? id, out int tournament, out int division)
    {
        Span<int> numbers = stackalloc int[2];
        var success = TryParse(DivisionRowId(), id, numbers);
        (tournament, division) = (numbers[0], numbers[1]);
        return success;
    }

    public static bool TryParseConfigId(string? id, out int tournament, out int division, out int round)
    {
        Span<int> numbers = stackalloc int[3];
        var success = TryParse(RoundRowId(), id, numbers);
        (tournament, division, round) = (numbers[0], numbers[1], numbers[2]);
        return success;
    }

    public static TournamentLeaderboardPath ParseLeaderboardId(string? leaderboardId) =>
        TryParseLeaderboardId(leaderboardId, out var path) ? path : throw new ArgumentException(null, nameof(leaderboardId));

    public static bool TryParseLeaderboardId(string? leaderboardId, out TournamentLeaderboardPath path) =>
        TryParse(LeaderboardId(), leaderboardId, out path);

    /// <summary>Also reads ids with the group -1, which stand for a whole division.</summary>
    public static bool TryParseLeaderboardIdWithOptionalGroup(string? leaderboardId, out TournamentLeaderboardPath path) =>
        TryParse(LeaderboardIdWithOptionalGroup(), leaderboardId, out path);

    public static bool TryParseMissionId(
        string? missionId, out int tournament, out int division, out int round, out int attempt) =>
        TryParse(MissionId(), missionId, out tournament, out division, out round, out attempt);

    /// <summary>Reads the key under which a player keeps a mission of a tournament.</summary>
    public static bool TryParseVisitedMissionId(
        string? visitedMissionId, out int tournament, out int division, out int round, out int attempt) =>
        TryParse(VisitedMissionId(), visitedMissionId, out tournament, out division, out round, out attempt);

    private static bool TryParse(Regex pattern, string? text, out TournamentLeaderboardPath path)
    {
        var success = TryParse(pattern, text, out var tournament, out var division, out var round, out var group);
        path = new TournamentLeaderboardPath(tournament, division, round, group);
        return success;
    }

    private static bool TryParse(Regex pattern, string? text, out int first, out int second, out int third, out int fourth)
    {
        Span<int> numbers = stackalloc int[4];
        var success = TryParse(pattern, text, numbers);
        (first, second, third, fourth) = (numbers[0], numbers[1], numbers[2], numbers[3]);
        return success;
    }

    private static bool TryParse(Regex pattern, string? text, Span<int> numbers)
    {
        var match = pattern.Match(text ?? "");
        for (var i = 0; i < numbers.Length; i++)
            if (!int.TryParse(
                match.Groups[i + 1].ValueSpan, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out numbers[i]))
            {
                numbers.Clear();
                return false;
            }
        return true;
    }

    [GeneratedRegex(@"^\s*(\d+)\s*$")]
    private static partial Regex TournamentRowId();

    [GeneratedRegex(@"^\s*(\d+)_(\d+)\s*$")]
    private static partial Regex DivisionRowId();

    [GeneratedRegex(@"^\s*(\d+)_(\d+)_(\d+)\s*$")]
    private static partial Regex RoundRowId();

    [GeneratedRegex(@"^[tT](\d+)_(\d+)_(\d+)_(\d+)$")]
    private static partial Regex LeaderboardId();

    [GeneratedRegex(@"^[tT](\d+)_(\d+)_(\d+)_(-?\d+)$")]
    private static partial Regex LeaderboardIdWithOptionalGroup();

    [GeneratedRegex(@"^\s*(\d+)_(\d+)_(\d+)_(\d+)\s*$")]
    private static partial Regex MissionId();

    [GeneratedRegex(@"^[tT][oO][uU][rR][nN][aA][mM][eE][nN][tT][\\\/](\d+)_(\d+)_(\d+)_(\d+)$")]
    private static partial Regex VisitedMissionId();
}
