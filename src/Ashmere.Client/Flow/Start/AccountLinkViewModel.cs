namespace Ashmere.UX.Popup;

using System.Globalization;
using Korvane.Sdk.UX.Globalization;

public sealed class AccountLinkViewModel : ViewModelBase
{
    private readonly PlayerModel _player;
    private readonly Action _signIn, _decline;
    private readonly string _rewardItemId = "";

    public AccountLinkViewModel(PlayerModel player, Action signIn, Action decline)
    {
        (_player, _signIn, _decline) = (player, signIn, decline);
        var reward = Ged.Instance.GetConfig<string>("AccountLinking.LinkRewardGachaName");
        if (Ged.Instance.FindGacha(reward, 1)?.DropItem is [var first, ..])
            (_rewardItemId, RewardItemAmount) = (first.Item.Id, "+" + first.Amount.ToString(CultureInfo.InvariantCulture));
    }

    public Sprite? PlatformIcon => SpriteDefinitions.Instance.Get("GooglePlayIcon");

    public string ButtonText => Localization.Instance.GetText("AccountLink.Android.ButtonText");

    public bool IsRewardClaimable => _player.Blackboard.GetCounter(BlackboardModel.CounterAccountLinkRewardsClaimed, 0) == 0;

    public Sprite? RewardIcon => SpriteDefinitions.Instance.Get(_rewardItemId);

    public string RewardItemAmount { get; } = "";

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "SignIn")
            _signIn();
        else if (action == "Decline")
            _decline();
    }
}
