namespace Ashmere.Model;

public enum ProminenceEnum
{
    Forced = 0,
    Passive = 1,
    Hidden = 2,
}
