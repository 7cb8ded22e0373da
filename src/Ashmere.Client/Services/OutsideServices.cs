namespace Ashmere.Client.Services;

/// <summary>What this device offers beyond the game. Whatever is missing leaves no trace in the game's screens.</summary>
public sealed class OutsideServices : WorldService
{
    public IGamesPlatform? Games { get; set; }

    public IVideoAds? Ads { get; set; }

    public IPlaceRegister? Places { get; set; }

    public ITrackingQuestion? Tracking { get; set; }
}
