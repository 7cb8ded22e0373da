namespace Ashmere.StoryEngine;

/// <summary>Two hands that come together, or part.</summary>
public sealed class TutorialGesturePinchController : SceneComponent
{
    private bool _zoomsIn;

    public void ActivateZoomIn(bool zoomsIn)
    {
        if (_zoomsIn == zoomsIn)
            return;
        _zoomsIn = zoomsIn;
        foreach (var hand in Owner.GetAllBelow<GestureHand>())
            (hand.From, hand.To) = (hand.To, hand.From);
    }
}
