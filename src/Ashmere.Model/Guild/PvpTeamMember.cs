namespace Ashmere.Model;

public sealed class PvpTeamMember
{
    public string? Id;
    public int Level;
    public int Talents;
}
