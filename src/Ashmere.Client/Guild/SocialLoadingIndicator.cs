namespace Ashmere.UX;

/// <summary>Shows while the player is on his way into a guild or out of one.</summary>
public sealed class SocialLoadingIndicator : SceneComponent
{
    private GuildController? _guilds;

    public void Init(GuildController controller)
    {
        OnDestroy();
        _guilds = controller;
        controller.GuildStateChanged += OnGuildStateChanged;
        OnGuildStateChanged(controller.GuildState, controller);
    }

    protected override void OnDestroy()
    {
        if (_guilds != null)
            _guilds.GuildStateChanged -= OnGuildStateChanged;
    }

    private void OnGuildStateChanged(GuildState state, GuildController controller) =>
        Owner.Active = state is GuildState.Loading or GuildState.Creating or GuildState.Joining or GuildState.Leaving;
}
