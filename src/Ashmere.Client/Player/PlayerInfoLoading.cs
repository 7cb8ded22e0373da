namespace Ashmere.Client.Services;

/// <summary>A question to the backend who a player is, and all who wait for the answer.</summary>
internal sealed class PlayerInfoLoading
{
    public event Action<PortraitInfo, PlayerInfoDiscovery>? CB;

    public void Notify(PortraitInfo portrait, PlayerInfoDiscovery playerInfo)
    {
        var waiting = CB;
        CB = null;
        waiting?.Invoke(portrait, playerInfo);
    }
}
