namespace Ashmere.Model;

public enum InteractibilityEnum
{
    OneTime = 0,
    Persistent = 1,
    Periodical = 2,
    Custom = 3,
}
