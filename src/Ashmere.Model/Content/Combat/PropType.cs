namespace Ashmere.Model.Content;

public enum PropType
{
    Fence = 0,
    Vehicle = 1,
    Destructible = 2,
    Generic = 3,
}
