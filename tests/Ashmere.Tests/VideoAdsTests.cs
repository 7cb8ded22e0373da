namespace Ashmere.Tests;

using Ashmere.Model.Map;
using Ashmere.StoryEngine;
using Korvane.Sdk.Serializers;

public sealed class VideoAdsTests
{
    [Fact]
    public void Nobody_has_agreed_before_he_was_asked_and_a_film_that_isnt_there_is_no_error()
    {
        using var game = new GameRun();
        var network = new Network();
        game.World.Use<OutsideServices>().Ads = network;
        game.EnterMap();
        var films = GameRun.States.GlobalState!.VideoAdsController!;
        Assert.Equal([false], network.Consents);

        PopupManager.Instance.Open<VideoAdsPopup>(popup => popup.Init(films));
        game.Popup<TargetedAdsPopup>();
        game.Run(1);
        game.Tap("Yes, to my taste");
        game.Run(1);
        Assert.Equal([false, true], network.Consents);
        Assert.True(StoryManager.Instance.Player!.TargetedAdsAccepted);
        game.Tap("Watch");
        Assert.True(game.Popup<VideoAdsPopup>().NothingReady.Active);
        network.HasFilm = true;
        game.Tap("Watch");
        Assert.Equal("DailyCrate", network.Shown);

        PopupManager.Instance.Open<PlayerEditPopup>(popup => popup.Init(GameRun.States.GlobalState!.PlayerInfoController!, null));
        var settings = game.Popup<PlayerEditPopup>();
        Assert.True(settings.TargetedAdsToggle.IsOn);
        settings.ToggleTargetedAdsInfo();
        game.Run(1);
        Assert.True(settings.ShowTargetedAdsInfo.Active);
        Assert.Empty(game.Problems);
    }

    [Fact]
    public void A_film_seen_to_its_end_is_rewarded_and_one_left_early_can_be_seen_again()
    {
        using var game = new GameRun();
        var network = new Network { HasFilm = true };
        game.World.Use<OutsideServices>().Ads = network;
        game.EnterMap();
        var session = GameRun.States.GlobalState!;
        RewardedAdConfiguration[] films = [new() { AdsZoneId = "crates", AvailabilityHourInLocalTime1 = 8, GachaId1 = "AccountLinkReward" }];
        var content = (ContentManager)session.Pipeline.ContentManager!;
        content.ReleaseContent("RewardedAdConfiguration");
        content.ConsumeContent(new JsonSerializer().Serialize(films), "RewardedAdConfiguration[]", "RewardedAdConfiguration");
        session.VideoAdsController!.OnRewardedAdConfigurationLoaded(films);
        session.VideoAdsController.AnswerTargetedAds(false);

        Watch(VideoAdFinishedCommand.ViewResult.Skipped);
        Assert.Empty(session.Player!.AwardedRewards);
        Watch(VideoAdFinishedCommand.ViewResult.Finished);
        game.Popup<RewardPopup>();
        Assert.False(session.VideoAdsController.IsAdAvailableAndReady());
        Assert.Empty(game.Problems);

        void Watch(VideoAdFinishedCommand.ViewResult result)
        {
            PopupManager.Instance.Open<VideoAdsPopup>(popup => popup.Init(session.VideoAdsController));
            game.Popup<VideoAdsPopup>();
            game.Run(1);
            game.Tap("Watch");
            network.Started!();
            game.Run(1);
            network.Finished!(result);
            game.Run(1);
        }
    }

    private sealed class Network : IVideoAds
    {
        public List<bool> Consents { get; } = [];

        public bool HasFilm { get; set; }

        public string Shown { get; private set; } = "";

        public Action? Started { get; private set; }

        public Action<VideoAdFinishedCommand.ViewResult>? Finished { get; private set; }

        public bool IsReady(string placementId) => HasFilm;

        public void SetConsent(bool allowsTargeting) => Consents.Add(allowsTargeting);

        public void Show(string placementId, Action started, Action<VideoAdFinishedCommand.ViewResult> finished) =>
            (Shown, Started, Finished) = (placementId, started, finished);
    }
}
