namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed partial class GuildModel
{
    /// <summary>
    /// What a removal needs to know. The remover's command takes it from the remover's features and the game data, so that
    /// every copy of the guild goes by the same numbers.
    /// </summary>
    public struct MemberRemovalInfo
    {
        public Guid MemberId;
        public Guid MemberInboxId;
        public GuildMemberRemovalReason Reason;
        public long Time;

        /// <summary>With the two durations below: null when the feature is closed.</summary>
        public OrderedDictionary<GuildRank, FixedPoint>? RankImportance;

        public long MemberRemovalRegistryLifespan;
        public int MemberRemovalRegistryCapacity;
        public int BannedMemberRegistryCapacity;
        public long DurationUntilAutokick;
        public long DurationUntilDemotion;

        /// <summary>For members who are still to be found.</summary>
        public MemberRemovalInfo(long time, PlayerModel player, Ged ged)
            : this(Guid.Empty, Guid.Empty, GuildMemberRemovalReason.Unknown, time, player, ged)
        {
        }

        public MemberRemovalInfo(
            Guid memberId, Guid memberInboxId, GuildMemberRemovalReason reason, long time, PlayerModel player, Ged ged)
        {
            MemberId = memberId;
            MemberInboxId = memberInboxId;
            Reason = reason;
            Time = time;
            if (FeatureUnlock.IsEnabled(player, ged, GameFeature.GuildInactivityHandling))
            {
                RankImportance = [];
                foreach (var row in ged.GuildRank!)
                    RankImportance[Enum.Parse<GuildRank>(row.Id)] = row.Importance;
                DurationUntilAutokick = ged.GetConfig<long>("Guild.Inactivity.DurationUntilMemberAutokick");
                DurationUntilDemotion = ged.GetConfig<long>("Guild.Inactivity.DurationUntilLeaderDemotion");
            }

            if (FeatureUnlock.IsEnabled(player, ged, GameFeature.GuildDiscoverableValue))
            {
                MemberRemovalRegistryLifespan = ged.GetConfig<long>("Guild.RecentMemberRemovals.Lifespan");
                MemberRemovalRegistryCapacity = ged.GetConfig<int>("Guild.RecentMemberRemovals.Capacity");
            }

            if (SocialHelpers.IsGuildUnbanningEnabled(player, ged))
                BannedMemberRegistryCapacity = ged.GetConfig<int>("Guild.BannedMemberRemovals.Capacity");
        }

        public readonly bool IsValid => MemberId != Guid.Empty && Reason != GuildMemberRemovalReason.Unknown && Time != 0;

        public readonly bool IsInactivityHandlingEnabled =>
            RankImportance != null && DurationUntilAutokick != 0 && DurationUntilDemotion != 0;

        public readonly bool IsDiscoverableValueEnabled => MemberRemovalRegistryLifespan != 0 && MemberRemovalRegistryCapacity != 0;

        public readonly bool IsUnbanningEnabled => BannedMemberRegistryCapacity > 0;
    }
}
