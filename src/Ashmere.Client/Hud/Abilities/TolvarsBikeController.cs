namespace Ashmere.UX;

/// <summary>Hands out the parcel that lies on the bike's rack each day, for as long as the bike is the player's.</summary>
public sealed class TolvarsBikeController : AbilityMenuItem
{
    private CommandPipeline _pipeline = null!;
    private PlayerModel? _player;

    public MviController Controller { get; set; } = null!;

    public UiButton ClaimDailyRewardButton { get; set; } = null!;

    public void Initialize(CommandPipeline pipeline, PlayerModel player)
    {
        (_pipeline, _player) = (pipeline, player);
        Controller.Bind(new TolvarsBikeViewModel(pipeline, player)).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        ClaimDailyRewardButton.Clicked.Clear();
        ClaimDailyRewardButton.Clicked.Listen(OnClaimRewardClick);
    }

    public override bool IsVisible() => _player?.IsTolvarsBikeActive(_pipeline.Time) == true;

    private void OnClaimRewardClick()
    {
        // The same as the command adds, only to be seen.
        var parcel = new GachaGenerator(
            Ged.Instance, "DailyQuestTolvarsBikeGacha", 1, _player!, 0, _pipeline.Time, GachaSource.ClaimTolvarsBikeReward, 1, 1, 1, 1, null, 0).GetGachaSimulated();
        var flight = new CustomRewardProvider(GachaSource.ClaimTolvarsBikeReward, _pipeline.Time);
        parcel.Items.ForEach(item => flight.AddRewardItem(item.Id, item.Amount, 1));
        _pipeline.ExecuteCommand(new ClaimTolvarsBikeRewardCommand(_player!));
        var button = ClaimDailyRewardButton.Owner;
        var start = new CoordinateTransformations().GetViewportPoint(button.Rect(), button.GetAbove<Canvas>()!, 0.5f, 0.5f);
        PopupManager.Instance.OpenHud<StashPopup>(popup => popup.Initialize(_pipeline, _player!, null, start, [], interactive: false, flight));
    }
}
