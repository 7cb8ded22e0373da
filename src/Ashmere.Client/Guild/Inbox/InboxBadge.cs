namespace Ashmere.UX;

using System.Globalization;

/// <summary>Counts, on the closed tab of the inbox, what waits behind it.</summary>
public sealed class InboxBadge : SceneComponent
{
    private GuildController? _guilds;
    private PlayerController _player = null!;
    private InboxController _inbox = null!;
    private int _count = -1;

    public SceneObject Indicator { get; set; } = null!;

    public UiText Label { get; set; } = null!;

    public void Init(GuildController guilds, PlayerController player, InboxController inbox) => (_guilds, _player, _inbox) = (guilds, player, inbox);

    protected override void OnFrame()
    {
        var count = _guilds == null || !Get<UiButton>()!.Interactable ? 0 : _inbox.CountNotices(_guilds, _player.InventoryLookup);
        if (count == _count)
            return;
        _count = count;
        Indicator.Active = count > 0;
        Label.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
