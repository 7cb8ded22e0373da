namespace Ashmere.Combat;

public enum ObstacleShape
{
    None = 0,
    Circle = 1,
    Square = 2,
}
