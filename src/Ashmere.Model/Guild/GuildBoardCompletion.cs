namespace Ashmere.Model;

using Korvane.Sdk.Math;

public struct GuildBoardCompletion : IGuildTimestampedData
{
    public Guid BoardId;
    public int BoardTier;
    public int BoardIndex;
    public long Time;

    public readonly long Timestamp => Time;

    /// <summary>What the board counts in guild search: its tier, and a tenth for each board before it.</summary>
    public readonly FixedPoint BoardValue => new FixedPoint(BoardTier) + new FixedPoint(BoardIndex) / new FixedPoint(10);
}
