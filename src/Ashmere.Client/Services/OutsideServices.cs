namespace Ashmere.Client.Services;

using Ashmere.States;

/// <summary>What this device offers beyond the game. Whatever is missing leaves no trace in the game's screens.</summary>
public sealed class OutsideServices : WorldService
{
    public IGamesPlatform? Games { get; set; }

    public IVideoAds? Ads { get; set; }

    public IPlaceRegister? Places { get; set; }

    public ITrackingQuestion? Tracking { get; set; }

    /// <summary>Where everybody plays on his own machine, nobody can follow an invitation.</summary>
    public bool HasOthers => !BuildConfiguration.Active.OfflineMode;

    /// <summary>Somebody looks at what players report.</summary>
    public bool HasInspectors => HasOthers || Places != null;
}
