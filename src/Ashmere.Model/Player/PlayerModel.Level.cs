namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed partial class PlayerModel
{
    /// <summary>Raises the level as far as the experience reaches; tells whether it rose.</summary>
    public bool RefreshLevel(Ged ged, long time)
    {
        var levelCap = ged.GetConfig<int>("PlayerLevelCap");
        var firstLevel = Level;
        while (true)
        {
            var neededXP = ged.GetPlayerLevel(Level).XPToNextLevel;
            if (neededXP < 1 || GetXP() < neededXP || Level >= levelCap)
                break;

            Level++;
            LevelChanged?.Invoke(Level);
            var xp = this.GetItem(CurrencyHelpers.XP)!;
            xp.ConsumeAmount(Level == levelCap ? xp.Amount : neededXP);
        }

        if (ShopModelRef?.Ref is { } shop)
            shop.ApplyUnlockedTimeLimitedProducts(this, ged, time, ged.GetShopSections(this, time));
        return Level > firstLevel;
    }

    /// <summary>The experience towards the next level.</summary>
    public int GetXP() => PlayerModelHelpers.GetItemAmount(this, CurrencyHelpers.XP);

    /// <summary>Whether the player hasn't claimed the present level yet.</summary>
    public bool HasPendingLevelUps(Ged ged) =>
        Level >= 2 && Level <= ged.GetConfig<int>("PlayerLevelCap") && !Checkpoints.IsPassed(Checkpoint.PlayerLevel(Level));
}
