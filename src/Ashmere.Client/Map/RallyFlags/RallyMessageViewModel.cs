namespace Ashmere.UX.Popup;

/// <summary>What the guild will read.</summary>
public sealed class RallyMessageViewModel : ViewModelBase
{
    private readonly bool _isUnnamed;

    /// <param name="flagName">Where it burns.</param>
    /// <param name="playerName">As the guild knows him.</param>
    /// <param name="isUnnamed">He never chose that name, and wouldn't know whom it means.</param>
    public RallyMessageViewModel(string flagName, string playerName, bool isUnnamed)
    {
        (FlagName, PlayerName, _isUnnamed) = (flagName, playerName, isUnnamed);
        RefreshDefaultText();
    }

    public string FlagName { get; }

    public string PlayerName { get; }

    public string DefaultText { get; private set; } = "";

    /// <summary>What the player has written so far.</summary>
    public string Line
    {
        get;
        set
        {
            field = value;
            MarkDirty();
        }
    } = "";

    /// <summary>As friends will see it, with the player's own words marked.</summary>
    public string Preview => Line.Length == 0 ? DefaultText : Write($"<mark=#FFE6B0>{TextHelpers.Escape(Line)}</mark>", _isUnnamed);

    /// <summary>Who calls; none until it has arrived.</summary>
    public GuildDiscovery? Guild { get; set; }

    public bool IsGuildKnown => Guild != null;

    public void RefreshDefaultText() => DefaultText = Localization.Instance.GetText("RallyFlag.MessagePopup.DefaultText", Write("", _isUnnamed));

    /// <param name="line">What the player adds.</param>
    public string GetMessage(string line) => Write(line, isSelf: false);

    private string Write(string line, bool isSelf) => line.Length == 0
        ? TextHelpers.Tell("RallyFlag.PushNotification.DefaultMessageLong", isSelf, FlagName, PlayerName)
        : TextHelpers.Tell("RallyFlag.PushNotification.DefaultMessageLongCustom", isSelf, FlagName, PlayerName, line);
}
