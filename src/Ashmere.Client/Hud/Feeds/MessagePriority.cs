namespace Ashmere.UX;

/// <summary>Usual levels. While a fight's feed shows something more important, some messages don't come.</summary>
public static class MessagePriority
{
    public const float Low = 0, Default = 100, High = 200;
}
