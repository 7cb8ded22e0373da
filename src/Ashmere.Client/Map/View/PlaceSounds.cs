namespace Ashmere.Audio;

using Ashmere.Map;
using Korvane.Sdk.Audio;

/// <summary>What is heard where the player is when nothing happens: the hour, water that is near, and snow that falls.</summary>
public sealed class PlaceSounds : SceneComponent
{
    private const float SecondsToListen = 1;

    private string _hour = "";
    private bool _isAtWater;
    private double _listensAgain;

    /// <summary>Asked now and then, as the player may walk.</summary>
    public Func<bool> IsAtWater { get; set; } = () => false;

    protected override void OnEnable()
    {
        _listensAgain = 0;
        if (SnowfallController.IsSnowfallOn())
            AudioEventManager.Instance.PlayEvent("Place/Snow");
    }

    protected override void OnDisable()
    {
        Follow("", isAtWater: false);
        AudioEventManager.Instance?.StopEvent("Place/Snow");
    }

    protected override void OnFrame()
    {
        if (World.Clock.UnscaledTime < _listensAgain)
            return;
        _listensAgain = World.Clock.UnscaledTime + SecondsToListen;
        Follow(MapTimeOfDayView.LastTimeOfDay, IsAtWater());
    }

    private void Follow(string hour, bool isAtWater)
    {
        Change(_hour.Length > 0 ? "Place/" + _hour : "", hour.Length > 0 ? "Place/" + hour : "");
        Change(_isAtWater ? "Place/Water" : "", isAtWater ? "Place/Water" : "");
        (_hour, _isAtWater) = (hour, isAtWater);
    }

    private static void Change(string before, string now)
    {
        if (before == now || AudioEventManager.Instance is not { } sounds)
            return;
        sounds.StopEvent(before);
        sounds.PlayEvent(now);
    }
}
