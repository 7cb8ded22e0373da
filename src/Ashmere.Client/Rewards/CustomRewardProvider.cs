namespace Ashmere.UX.Popup;

/// <summary>Shows as a reward what the player has already been given.</summary>
public sealed class CustomRewardProvider(GachaSource gachaSource, long intendedGivenTime) : IRewardProvider
{
    private GachaModel? _gacha = new("CustomReward", 1, gachaSource, intendedGivenTime, false);

    public void AddRewardItem(string id, int amount, int level) => _gacha!.Items.Add(new ItemModel { Id = id, Amount = amount, Level = level });

    public GachaModel? GetGacha() => _gacha;

    public int GetGachaCount() => _gacha == null ? 0 : 1;

    public GachaModel? PeekNextGacha() => _gacha;

    public void ClaimNextGacha() => _gacha = null;

    public bool IsIAPProvider() => false;
}
