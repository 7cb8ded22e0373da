namespace Ashmere.Client.Services;

// What the device's account shows to the player's friends.
public sealed partial class SocialController
{
    private const int MostErrors = 5;

    private int _errorCount;

    private void FollowAchievements()
    {
        if (_platform == null || Ged.Instance.Achievement is not { Count: > 0 })
            return;
        _player.LevelChanged += OnLevelChanged;
        _player.ItemAdded += OnItemAdded;
        _player.ItemUpgraded += OnItemUpgraded;
        _player.Inventory.ForEach(FollowAmount);
    }

    private void LeaveAchievements()
    {
        _player.LevelChanged -= OnLevelChanged;
        _player.ItemAdded -= OnItemAdded;
        _player.ItemUpgraded -= OnItemUpgraded;
        _player.Inventory.ForEach(item => item.AmountChanged -= OnAmountChanged);
    }

    private void OnLevelChanged(ushort level) => Report(AchievementRules.Level, achievement => level >= achievement.Threshold);

    private void OnItemAdded(ItemModel added)
    {
        FollowAmount(added);
        OnAmountChanged(added, added.Amount);
        if (added.Find()?.Category != ItemCategory.Collectible)
            return;
        Report(AchievementRules.Collection, achievement => achievement.CardRequirement is { Length: > 0 } wanted
            && added.HasTag(wanted) && _player.Inventory.Count(item => item.HasTag(wanted)) >= achievement.Threshold);
    }

    /// <summary>Some achievements ask for an amount of money.</summary>
    private void FollowAmount(ItemModel item)
    {
        if (item.Find()?.Category == ItemCategory.Currency)
            item.AmountChanged += OnAmountChanged;
    }

    private void OnAmountChanged(ItemModel item, int change) =>
        Report(AchievementRules.Collection, achievement => achievement.CardRequirement == item.Id && item.Amount >= achievement.Threshold
            && item.Find()?.Category == ItemCategory.Currency);

    private void OnItemUpgraded(ItemModel item) => Report(AchievementRules.Power, achievement => achievement.CountsPowerOf(item)
        && PlayerModelHelpers.GetPowerDisplayValue(item, Ged.Instance) >= achievement.Threshold);

    private void Report(string hook, Predicate<Achievement> isReached)
    {
        if (HasAccounts && !_authenticated)
            return;
        foreach (var achievement in Ged.Instance.Achievement!.Where(achievement => achievement.QuestHook == hook && isReached(achievement)))
        {
            var id = achievement.GooglePlayId;
            _platform!.ReportAchievement(id, taken =>
            {
                if (!taken && _errorCount <= MostErrors)
                    s_log.Error(() => $"Error reporting progress to platform achievement {id}");
                _errorCount = taken ? 0 : _errorCount + 1;
            });
        }
    }
}
