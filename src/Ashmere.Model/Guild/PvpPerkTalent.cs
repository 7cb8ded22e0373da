namespace Ashmere.Model;

public sealed class PvpPerkTalent
{
    public string? Id;
    public int Level;
}
