namespace Ashmere.Model;

public sealed class LeagueProgressModel
{
    public bool Promoted;
    public bool RewardClaimed;
    public long AchievedTimestamp;
}
