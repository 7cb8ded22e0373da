namespace Ashmere.Model;

using Korvane.Sdk.Math;

public sealed partial class GuildModel
{
    public struct MemberDemotionInfo
    {
        public Guid MemberId;
        public long Time;
        public OrderedDictionary<GuildRank, FixedPoint>? RankImportance;
        public long DurationUntilAutokick;
        public long DurationUntilDemotion;

        /// <summary>Whether the member leaves right after.</summary>
        public bool DueToBeKicked;

        public MemberDemotionInfo(MemberRemovalInfo removal, bool dueToBeKicked)
        {
            MemberId = removal.MemberId;
            Time = removal.Time;
            RankImportance = removal.RankImportance;
            DurationUntilAutokick = removal.DurationUntilAutokick;
            DurationUntilDemotion = removal.DurationUntilDemotion;
            DueToBeKicked = dueToBeKicked;
        }

        public readonly bool IsValid => MemberId != Guid.Empty && Time != 0;

        public readonly bool IsInactivityHandlingEnabled =>
            RankImportance != null && DurationUntilAutokick != 0 && DurationUntilDemotion != 0;
    }
}
