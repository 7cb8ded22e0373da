namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Sdk.ModelFramework;

public sealed partial class PlayerModel
{
    public bool IsMuted(Guid id) => MutedPlayers.ContainsKey(id);

    public bool HasSeenNews(string id) => NewsSeen.Contains(id);

    public bool HasSeenPromo(string id) => PromosSeen.ContainsKey(id);

    public bool IsVisitingRallyFlag() => CurrentlyVisitedRallyFlagId != null;

    public bool IsVisitingFakeLocation() => CurrentlyVisitedFakeLocationId != null;

    /// <summary>From then on fights count for life, also in the towns of those who keep to themselves where they live.</summary>
    public bool HasLeftHarbour(Ged ged) => Checkpoints.AreVirtualMissionsCompleted
        || (ged.Find<FakeLocation>(CurrentlyVisitedFakeLocationId ?? "") is { } place
            && !ged.GetFTUEConfig<string>("FTUE.FakeLocation.Categories").Contains(place.Category));

    public bool IsTolvarsBikeActive(long currentTime) =>
        ProductSubscriptions.Find(subscription => subscription.Id == ProductSubscription.TolvarsBikeID)
            ?.IsActive(currentTime) == true;

    /// <summary>Whether enough time passed since the player changed guilds.</summary>
    public bool CanContributeToGuildBoards(Ged ged, long time) =>
        SocialCooldownStartTimestamp + ged.GetConfig<long>("Guild.Join.CooldownGuildBoard") <= time;

    /// <summary>By what customer support finds and knows the player.</summary>
    public Dictionary<string, string> GetAuxiliaryPlayerSupportData() => new()
    {
        ["Name"] = Info?.PlayerName ?? "",
        ["Level"] = Level.ToString(CultureInfo.InvariantCulture),
        ["Country"] = Country ?? "",
        ["GroupId"] = GuildId.ToString(),
        ["GroupName"] = GuildName,
        ["GroupTag"] = GuildTag,
        ["GroupRank"] = GuildRank.ToString(),
    };

    public void LoadStorylineProgress(StorylineLookup lookup) => (StorylineProgress ??= new()).Load(lookup);

    /// <summary>The visited mission with that key if it still is of that type and not offered anew, otherwise null.</summary>
    public MissionModel? GetValidMissionModel(string missionKey, long utcNow, MissionType missionTypeCheck) =>
        VisitedMissions.TryGetValue(missionKey, out var mission)
        && mission.Type == missionTypeCheck
        && !IsOfferedAnew(missionKey, mission, utcNow) ? mission : null;

    /// <summary>
    /// Whether the time of a visited mission is over. At the places of the first hour only a reset ends it: whoever comes for
    /// a fight or two now and then would never have played all that is there.
    /// </summary>
    public bool IsOfferedAnew(string missionKey, MissionModel mission, long utcNow) =>
        IsVisitingFakeLocation() && missionKey.StartsWith(FakeLocation.RegionId, StringComparison.Ordinal)
            ? mission.ExpireTimeUtcUnixMs <= 0 : mission.IsExpired(utcNow);

    public void RemoveVisitedMission(IModelManager modelManager, string missionId)
    {
        if (!VisitedMissions.TryGetValue(missionId, out var mission))
            return;
        // A save that refers to a mission without holding it can't be loaded.
        if (Mission?.Ref == mission)
            Mission = null;
        modelManager.Delete(mission);
        VisitedMissions.Remove(missionId);
    }

    /// <summary>Gives a save from before raider bases the level that the player has earned there.</summary>
    public void InitNewBlackboardCounters(Ged ged)
    {
        if (!Blackboard.HasCounter(BlackboardModel.LocksRaiderBaseLevelWon))
            Blackboard.SetCounter(BlackboardModel.LocksRaiderBaseLevelWon, GetDefaultRaiderBaseLevel(ged));
        if (GuildId == Guid.Empty && !Blackboard.HasCounter(BlackboardModel.HasJoinGuildRewardCollectAvailable))
            Blackboard.SetToggle(BlackboardModel.HasJoinGuildRewardCollectAvailable, true);
    }

    internal int GetDefaultRaiderBaseLevel(Ged ged) => Math.Max(
        ged.GetConfig<int>("HumanEnemies.DefaultRaiderBaseLevelsWon"),
        Blackboard.GetCounter(BlackboardModel.LocksInfestedLevelWon, 0));

    /// <summary>Finds the player's place in the storyline and in the tournaments that there are now.</summary>
    internal void BindToContent(ModelCommandContext context, Ged ged)
    {
        LoadStorylineProgress(ged.StorylineLookup);
        if (StorylineProgress!.PreviousMission is { } mission)
            StorylineAnalytics.RecordMissionIdentifiers(context.AnalyticsManager.Analytics, mission);
        this.BootstrapTournament(
            ged, context.Time, context.PublicId, context.VexoContext.LoggingService, context.ModelService);
    }
}
