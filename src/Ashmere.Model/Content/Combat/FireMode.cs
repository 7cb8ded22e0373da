namespace Ashmere.Model.Content;

public enum FireMode
{
    None = 0,
    Single = 1,
    Burst = 2,
    Auto = 3,
}
