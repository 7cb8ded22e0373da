namespace Ashmere.UX.Popup;

/// <summary>What the guild will read.</summary>
public sealed class RallyMessageViewModel : ViewModelBase
{
    public RallyMessageViewModel(string flagName, string playerName)
    {
        (FlagName, PlayerName) = (flagName, playerName);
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
    public string Preview => Line.Length == 0 ? DefaultText : GetMessage($"<mark=#FFE6B0>{TextHelpers.Escape(Line)}</mark>");

    /// <summary>Who calls; none until it has arrived.</summary>
    public GuildDiscovery? Guild { get; set; }

    public bool IsGuildKnown => Guild != null;

    public void RefreshDefaultText() => DefaultText = Localization.Instance.GetText("RallyFlag.MessagePopup.DefaultText", GetMessage(""));

    /// <param name="line">What the player adds.</param>
    public string GetMessage(string line) => line.Length == 0
        ? Localization.Instance.GetText("RallyFlag.PushNotification.DefaultMessageLong", FlagName, PlayerName)
        : Localization.Instance.GetText("RallyFlag.PushNotification.DefaultMessageLongCustom", FlagName, PlayerName, line);
}
