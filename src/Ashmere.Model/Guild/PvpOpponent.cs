namespace Ashmere.Model;

public sealed class PvpOpponent
{
    public MatchmakingDiscovery? Match;
    public PvpDiscovery? Player;
    public bool IsRevenge;
}
