namespace Ashmere.Model.Map;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Newtonsoft.Json;
using RandomModel = Ashmere.Model.RandomModel;

// What a point offers is drawn when somebody looks at it: the same for everybody at that time, but at a level that suits
// the player.
public sealed partial class MissionPoint
{
    /// <summary>When the point offers something else, in Unix milliseconds.</summary>
    [JsonIgnore]
    public long NextModelUpdateScheduled;

    /// <summary>The cycle from which the revealed values are.</summary>
    [JsonIgnore]
    public long SubtypeCycle;

    private bool _revealed;
    private bool _isFake;
    private int _level = -1;
    private MissionSubtype? _missionSubtype;
    private MissionFlavor? _missionFlavor;
    private HumanEnemyMissionLayout? _humanEnemyLayout;

    // The entry of the day's schedule that the point shows.
    private long _startOfDayMs;
    private long _scheduleItemUid;

    private RevealedState _previous = new(default, default, null, -1);

    [JsonIgnore]
    public int Level
    {
        get => Revealed(_level, "mission level");
        set => _level = value;
    }

    [JsonIgnore]
    public MissionSubtype MissionSubtype
    {
        get => Revealed(_missionSubtype, "MissionSubtype")!;
        set => _missionSubtype = value;
    }

    /// <summary>Which rotlings wait; null where humans do.</summary>
    [JsonIgnore]
    public MissionFlavor? Flavor
    {
        get => Revealed(_missionFlavor, "MissionFlavor");
        set => _missionFlavor = value;
    }

    [JsonIgnore]
    public HumanEnemyMissionLayout? HumanEnemyLayout
    {
        get => Revealed(_humanEnemyLayout, "HumanEnemyLayout");
        set => _humanEnemyLayout = value;
    }

    public bool IsRevealed() => _revealed;

    /// <summary>Whether its values can be asked for.</summary>
    [JsonIgnore]
    public bool HasValues => _revealed || _isFake;

    /// <summary>For points of a lesson, whose values are set by hand.</summary>
    public void SetAsFake() => _isFake = true;

    /// <summary>Makes the next update draw anew, for that entry of that day's schedule.</summary>
    public void Conceal(long startOfDayMs, long scheduleItemUid)
    {
        _startOfDayMs = startOfDayMs;
        _scheduleItemUid = scheduleItemUid;
        _revealed = false;
        _level = -1;
        NextModelUpdateScheduled = 0;
    }

    public void ConcealIfNeeded(long startOfDayMs, long scheduleItemUid)
    {
        if (_startOfDayMs != startOfDayMs || _scheduleItemUid != scheduleItemUid)
            Conceal(startOfDayMs, scheduleItemUid);
    }

    /// <summary>Draws what the point offers, if it isn't drawn yet or that time is over.</summary>
    /// <returns>Whether anything was drawn.</returns>
    public bool Update(long now, Ged ged, PlayerModel player, int playerPowerLevel)
    {
        if (_isFake)
            return false;
        var isScheduled = FeatureUnlock.IsEnabled(player, ged, GameFeature.DynamicMissionSchedule);
        var state = new RevealedState(Type, DerivedType, OverrideSubtypeId, IsStoryline ? StorylineMissionUid : -1);
        if (isScheduled ? now < NextModelUpdateScheduled
            : _revealed && state == _previous && now < NextModelUpdateScheduled)
            return false;

        _revealed = true;
        _missionSubtype = DrawSubtype(now, ged, player, isScheduled);
        var isOther = !isScheduled && (state.Type != _previous.Type || StorylineMissionUid != _previous.StorylineMissionUid);
        if (!TutorialMission && (_level == -1 || isOther))
            _level = MissionModel.GenerateDifficultyLevel(
                ged, SubtypeCycle, player, playerPowerLevel, Id, Type, _missionSubtype, TypeIndex,
                RegionId.GetFnv1aHashCode() + (int)(now / TimeSpan.MillisecondsPerDay), StorylineMissionUid);
        NextModelUpdateScheduled = MissionModelHelpers.GetNextSubtypeChangeTimestamp(now, ged, DerivedType, Id);
        DrawEnemies(ged, _missionSubtype);
        _previous = state;
        return true;
    }

    private T Revealed<T>(T value, string name) => HasValues
        ? value : throw new InvalidOperationException($"Unable to get {name} for unrevealed mission, type {DerivedType}");

    private MissionSubtype DrawSubtype(long now, Ged ged, PlayerModel player, bool isScheduled)
    {
        if (IsStoryline)
            return ged.Get<MissionSubtype>(StorylineSubtypeId);
        if (!string.IsNullOrEmpty(OverrideSubtypeId))
            return ged.Get<MissionSubtype>(OverrideSubtypeId);

        SubtypeCycle = MissionModelHelpers.GetSubtypeCycleNumber(now, ged, DerivedType, Id);
        return isScheduled && Type == MissionType.Bait && !string.IsNullOrEmpty(BaitItemId)
            ? MissionModelHelpers.GetBaitSubtype(now, ged, DerivedType, Id, 0, player.Level, BaitItemId)
            : MissionModelHelpers.GetSubtype(now, ged, DerivedType, Id, 0, player.Level);
    }

    private void DrawEnemies(Ged ged, MissionSubtype subtype)
    {
        var random = new RandomModel(Id.GetFnv1aHashCode() + (int)SubtypeCycle);
        if ((IsStoryline ? subtype.MissionType : Type)
            is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase)
            _humanEnemyLayout = MissionModel.GetMissionHumanEnemyLayout(
                ged, random, _level, subtype, subtype.UseMissionFlavor);
        else
            _missionFlavor = string.IsNullOrEmpty(OverrideFlavorId)
                ? MissionModel.GetMissionFlavor(ged, random, _level, subtype) : ged.Get<MissionFlavor>(OverrideFlavorId);
    }

    /// <summary>What the revealed values were drawn for.</summary>
    private readonly record struct RevealedState(
        MissionType Type, MissionType DerivedType, string? OverrideSubtypeId, int StorylineMissionUid);
}
