namespace Ashmere.States;

/// <summary>Hears from the system when somebody opens a link of the game.</summary>
public sealed class DeepLinkDispatcher : SceneComponent
{
    public event Action<string>? DeepLinkReceived;

    /// <summary>Called by the activity, by name.</summary>
    public void OnDeepLink(string url) => DeepLinkReceived?.Invoke(url);

    protected override void OnStart()
    {
        DeviceHelpers.SetDeeplinkReceiver(Owner.Name, nameof(OnDeepLink));
        if (World.Use<OpeningLink>().Address is { } url)
            OnDeepLink(url);
    }
}
