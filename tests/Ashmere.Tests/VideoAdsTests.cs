namespace Ashmere.Tests;

using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Map;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

public sealed class VideoAdsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void Nobody_has_agreed_before_he_was_asked_and_a_film_that_isnt_there_is_no_error()
    {
        using var game = new GameRun(_folder);
        var network = new Network();
        game.World.Use<OutsideServices>().Ads = network;
        game.EnterMap();
        VideoAdsController films = GameRun.States.GlobalState!.VideoAdsController!;
        films.OnRewardedAdConfigurationLoaded([new RewardedAdConfiguration { AdsZoneId = "crates", AvailabilityHourInLocalTime1 = 8, GachaId1 = "Any" }]);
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
        Assert.Empty(game.Problems);
    }

    private sealed class Network : IVideoAds
    {
        public List<bool> Consents { get; } = [];

        public bool HasFilm { get; set; }

        public string Shown { get; private set; } = "";

        public bool IsReady(string placementId) => HasFilm;

        public void SetConsent(bool allowsTargeting) => Consents.Add(allowsTargeting);

        public void Show(string placementId, Action started, Action<VideoAdFinishedCommand.ViewResult> finished) => Shown = placementId;
    }
}
