namespace Ashmere.Map;

public enum RescueeOrder
{
    FollowPlayer = 0,
    GoToAndRemove = 1,
}
