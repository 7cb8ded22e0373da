namespace Ashmere.UX.Popup;

using System.Globalization;

// The chest that waits, and how far a bait has come.
public sealed partial class MissionEndViewModel : IAnnouncedChest
{
    private Gacha? _nextGacha;
    private int _nextGachaCards;

    public bool HasMissionGacha => IsVictory && !string.IsNullOrEmpty(_nextGacha?.DisplayName);

    public string LocalizedGachaPackName => HasMissionGacha ? Texts.GetText(_nextGacha!.DisplayName) : "";

    public bool HasGachaCard => HasMissionGacha && _nextGachaCards > 0;

    public string GachaCardAmount => "x" + (HasMissionGacha ? _nextGachaCards : 0).ToString(CultureInfo.InvariantCulture);

    public List<ChestExtra> ChestExtras { get; private set; } = [];

    public bool ShowGachaLootIcon => HasGachaCard && _nextGacha?.Loot is { Count: > 0 };

    public Sprite? RewardPackImage => SpriteDefinitions.Instance.GetIcon(_nextGacha?.ChestObject ?? "");

    /// <summary>Where a stage itself brings nothing, but leads to it.</summary>
    public Sprite? ChestAhead => IsVictory && HasMoreStages && !HasMissionGacha && !ShowTiers
        ? field ??= SpriteDefinitions.Instance.GetIcon(Ged.FindGacha(_missionSubtype.CompletionGacha, _mission.CurrentLevel)?.ChestObject ?? "") : null;

    public bool IsChestAhead => ChestAhead != null;

    public int StageCount => _mission.TierCount;

    public List<MapEncounterPopup.MissionViewModel.Stage> Stages =>
    [
        .. Enumerable.Range(1, StageCount).Select(tier => new MapEncounterPopup.MissionViewModel.Stage(tier < _mission.Tier, false))
    ];

    /// <summary>That of a bait.</summary>
    public int Score { get; private set; }

    public string ScoreText => TextHelpers.Prettify(Score);

    public int RewardLevel => _baitByScore.CurrentRewardLevel;

    public string RewardLevelLabel => Texts.GetText("BaitPopup.RewardLevel", RewardLevel);

    public float TierUnit => (_baitInfo?.Tries ?? 0) / 5f;

    public float NextLevelUnit => _baitInfo == null ? 0 : _baitByScore.GetNextLevelUnit(Ged, _baitInfo.Score);

    public int ScoreForNextLevel => _baitByScore.NextScoreRequirement;

    public int NextLevel => _baitByScore.NextRewardLevel;

    public string ScoreForNextLevelLabel => _baitByScore.IsMaxLevel ? "" : Texts.GetText("BaitPopup.NextLevel", TextHelpers.Prettify(ScoreForNextLevel), NextLevel);

    public void PrepareNextGachaValues()
    {
        _nextGacha = FindNextGacha();
        if (_nextGacha == null)
            return;
        ChestExtras = ChestExtra.Of(_nextGacha, _player);
        _nextGachaCards = Math.Max(_nextGacha.Amount, 0)
            + _nextGacha.DropItem.Where(drop => !ChestExtra.Is(drop.Item)).Sum(drop => drop.Amount);
    }

    private Gacha? FindNextGacha()
    {
        // Lessons fill some chests themselves.
        var own = _mission.IsCompleted() ? _mission.OverrideCompletionGachaId : _mission.OverrideIntermediateGachaId;
        if (!string.IsNullOrEmpty(own))
            return Ged.Get<Gacha>(own);
        // Each mission of the story has a chest of its own, and the player has it already.
        if (_mission.IsStoryline && _player.AwardedRewards.FindLast(reward => reward.Source == GachaSource.Storyline) is { } chest)
            return Ged.FindGacha(chest.ID, chest.Level);
        if (!string.IsNullOrEmpty(_mission.GachaName))
            return Ged.Find<Gacha>(_mission.GachaName) ?? throw new ArgumentException("No GED definitions for a custom gacha: " + _mission.GachaName);
        if (WasBait)
        {
            var baitType = BaitHelpers.GetBaitTypeFromFlavorId(Ged, _mission.FlavorId);
            return BaitHelpers.TryToGetCurrentBait(Ged, _baitInfo!.Score, baitType, out var bait)
                ? Ged.FindGacha(bait.RewardGacha, bait.RewardLevel)
                : null;
        }

        var name = _mission.IsCompleted() ? _missionSubtype.CompletionGacha : _missionSubtype.IntermediateGacha;
        var fitting = name == null ? [] : Ged.Where<Gacha>(row => row.Name == name && row.Level == _mission.CurrentLevel);
        return fitting.Count > 1 ? throw new ArgumentException("Multiples definitions for a fitting gacha found!") : fitting.FirstOrDefault();
    }
}
