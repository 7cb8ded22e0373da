namespace Ashmere.Model;

public enum ProfanityStatus : byte
{
    Unchecked = 0,
    Profane = 1,
    Clean = 2,
}
