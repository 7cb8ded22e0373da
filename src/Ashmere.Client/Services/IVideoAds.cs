namespace Ashmere.Client.Services;

/// <summary>An outside network whose films a player can watch for a reward.</summary>
public interface IVideoAds
{
    bool IsReady(string placementId);

    /// <summary>Whether the network may choose films by what it knows of the player.</summary>
    void SetConsent(bool allowsTargeting);

    /// <param name="started">The film runs.</param>
    /// <param name="finished">It was seen to its end, left, or broke off.</param>
    void Show(string placementId, Action started, Action<Model.VideoAdFinishedCommand.ViewResult> finished);
}
