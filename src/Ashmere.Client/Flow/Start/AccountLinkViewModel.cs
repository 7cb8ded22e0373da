using System.Globalization;
using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.UX.Globalization;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.Popup;

public sealed class AccountLinkViewModel : ViewModelBase
{
    private readonly PlayerModel _player;
    private readonly Action _signIn, _decline;
    private readonly string _rewardItemId = "";

    public AccountLinkViewModel(PlayerModel player, Action signIn, Action decline)
    {
        (_player, _signIn, _decline) = (player, signIn, decline);
        string reward = Ged.Instance.GetConfig<string>("AccountLinking.LinkRewardGachaName");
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
