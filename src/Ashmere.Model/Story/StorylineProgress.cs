namespace Ashmere.Model.Storyline;

using Ashmere.Model.Content;
using Newtonsoft.Json;

/// <summary>
/// How far the player is in the storyline. Only the finished missions are saved; the rest follows from the campaign as it
/// is now, which may have new missions in between.
/// </summary>
public sealed partial class StorylineProgress
{
    private const int BitsPerWord = 32;

    private readonly List<StorylineChapterMission> _skippedMissions = [];

    /// <summary>One bit for each finished mission, at the place of its uid.</summary>
    public int[] CompletionBits = [];

    /// <summary>The furthest finished mission.</summary>
    [JsonIgnore]
    public StorylineChapterMission? PreviousMission { get; private set; }

    /// <summary>The mission to be played next.</summary>
    [JsonIgnore]
    public StorylineChapterMission? CurrentMission { get; private set; }

    [JsonIgnore]
    public StorylineMissionExistence CurrentMissionExistence { get; private set; }

    [JsonIgnore]
    public StorylineMissionCompletion CurrentMissionCompletion { get; private set; }

    /// <summary>-1 until a mission is played in this session.</summary>
    [JsonIgnore]
    public int LastPlayedMissionUid { get; private set; } = -1;

    /// <summary>Whether missions were added behind the player, whose rewards can be had without a fight.</summary>
    public bool HasSkippedMissions => _skippedMissions.Count > 0;

    /// <summary>Binds the saved progress to the campaign.</summary>
    public void Load(StorylineLookup lookup)
    {
        LastPlayedMissionUid = -1;
        Resize(GetUsedWordCount());
        FindMissions(lookup);
    }

    public bool IsMissionFinished(int uid) =>
        uid >= 0 && uid / BitsPerWord < CompletionBits.Length && (CompletionBits[uid / BitsPerWord] >> uid & 1) != 0;

    /// <summary>Whether the mission may not be played now.</summary>
    public bool IsMissionLocked(int uid) => CurrentMission?.Uid != uid;

    public bool HasMissionBeenSkipped(StorylineChapterMission mission) => _skippedMissions.Contains(mission);

    public StorylineMissionCompletion GetMissionCompletion(StorylineChapterMission? mission) =>
        mission == null ? StorylineMissionCompletion.Locked
        : mission == CurrentMission ? CurrentMissionCompletion
        : CurrentMission == null || mission.IndexGlobal < CurrentMission.IndexGlobal ? StorylineMissionCompletion.Finished
        : StorylineMissionCompletion.Locked;

    /// <summary>In the order of play.</summary>
    public List<StorylineChapterMission> GetFinishedMissions(StorylineLookup lookup)
    {
        var missions = new List<StorylineChapterMission>();
        for (var mission = lookup.GetMission(0);
            mission != null && GetMissionCompletion(mission) == StorylineMissionCompletion.Finished;
            mission = lookup.GetNextMission(mission))
            missions.Add(mission);
        return missions;
    }

    public void MarkMissionAsStarted(int uid)
    {
        LastPlayedMissionUid = uid;
        if (CurrentMission?.Uid == uid && CurrentMissionCompletion == StorylineMissionCompletion.Unlocked)
            CurrentMissionCompletion = StorylineMissionCompletion.Started;
    }

    public void MarkMissionAsFinished(StorylineLookup lookup, int uid)
    {
        if (uid < 0 || IsMissionFinished(uid))
            return;
        SetFinished(uid);
        FindMissions(lookup);
    }

    /// <summary>Finishes the skipped missions and returns them, the latest first.</summary>
    /// <param name="player">Not needed.</param>
    public List<StorylineChapterMission> MarkSkippedMissionsAsFinished(PlayerModel player)
    {
        List<StorylineChapterMission> missions = [.. _skippedMissions];
        foreach (var mission in missions)
            SetFinished(mission.Uid);
        _skippedMissions.Clear();
        return missions;
    }

    /// <summary>The reward for that mission; null when something is missing.</summary>
    public GachaModel? GetMissionGacha(Ged? ged, PlayerModel? player, StorylineChapterMission? mission, long time) =>
        GetMissionGenerator(ged, player, mission, time)?.GetGacha();

    /// <summary>The same as a preview: the player stays as is.</summary>
    public GachaModel? GetMissionGachaSimulated(Ged? ged, PlayerModel? player, StorylineChapterMission? mission, long time) =>
        GetMissionGenerator(ged, player, mission, time)?.GetGachaSimulated();

    private static GachaGenerator? GetMissionGenerator(Ged? ged, PlayerModel? player, StorylineChapterMission? mission, long time) =>
        ged == null || player == null || mission == null ? null
        : new GachaGenerator(
            ged,
            mission.GachaName,
            mission.GachaLevel,
            player,
            mission.GachaSeed,
            time,
            GachaSource.Storyline,
            amountMultiplier: 1,
            differentMultiplier: 1,
            lootListItemCountMultiplier: 1,
            dropItemAmountMultiplier: 1,
            log: null,
            intendedGivenTime: 0);

    private void SetFinished(int uid)
    {
        var word = uid / BitsPerWord;
        Resize(Math.Max(CompletionBits.Length, word + 1));
        CompletionBits[word] |= 1 << uid;
    }

    private int GetUsedWordCount() => Array.FindLastIndex(CompletionBits, word => word != 0) + 1;

    private void Resize(int wordCount)
    {
        if (CompletionBits.Length != wordCount)
            Array.Resize(ref CompletionBits, wordCount);
    }

    private void FindMissions(StorylineLookup lookup)
    {
        PreviousMission = null;
        for (var index = lookup.MissionCount - 1; index >= 0 && PreviousMission == null; index--)
            if (lookup.GetMission(index) is { } mission && IsMissionFinished(mission.Uid))
                PreviousMission = mission;

        var formerMission = CurrentMission;
        CurrentMissionExistence = lookup.GetMission((PreviousMission?.IndexGlobal ?? -1) + 1, out var current);
        CurrentMission = current;
        if (current != formerMission || current == null)
            CurrentMissionCompletion = CurrentMissionExistence == StorylineMissionExistence.Exists
                ? StorylineMissionCompletion.Unlocked : StorylineMissionCompletion.Locked;

        _skippedMissions.Clear();
        for (var mission = lookup.GetPreviousMission(PreviousMission); mission != null; mission = lookup.GetPreviousMission(mission))
            if (!IsMissionFinished(mission.Uid))
                _skippedMissions.Add(mission);
    }
}
