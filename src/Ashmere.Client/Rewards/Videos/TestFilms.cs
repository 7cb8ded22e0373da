namespace Ashmere.Client.Services;

using static Ashmere.Model.VideoAdFinishedCommand;

/// <summary>A network without films, for developers: it asks how the film ended.</summary>
public sealed class TestFilms : IVideoAds
{
    public bool IsReady(string placementId) => true;

    public void SetConsent(bool allowsTargeting) { }

    public void Show(string placementId, Action started, Action<ViewResult> finished)
    {
        started();
        PopupManager.Instance.Open<MessagePopup>(
            PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
            popup => popup.Initialize(
                "Test film", $"Half a minute of {placementId}.",
                "Seen to its end", () => finished(ViewResult.Finished), "Left early", () => finished(ViewResult.Skipped), true, null));
    }
}
