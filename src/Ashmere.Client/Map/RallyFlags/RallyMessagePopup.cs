/*
 * Lets the player add words to the message about a new flare, with a preview from
 * RallyMessageViewModel. Initialize supplies the data and the callback, typing feeds the view
 * model's Line, and sending passes the finished text to the callback. The map HUD is hidden from
 * OnOpen to OnClose.
 */
namespace Ashmere.UX.Popup;

using Ashmere.UX.UserInput;

/// <summary>The flare burns: whoever has lit it may tell the guild why.</summary>
public sealed class RallyMessagePopup : PopupBase
{
    private SetRallyFlagMessageHandler? _callBack;
    private RallyMessageViewModel? _viewModel;
    private bool _wasMapHudActive;

    public MviController Controller { get; set; } = null!;

    public GuildSymbol GuildSymbol { get; set; } = null!;

    public InputField InputField { get; set; } = null!;

    public UiButton SendButton { get; set; } = null!;

    public void Initialize(GuildController guildController, string flagName, string playerName, bool isUnnamed, SetRallyFlagMessageHandler callback)
    {
        _callBack = callback;
        GuildSymbol.Owner.Active = false;
        // The local variable ties the guild's answer to this view model, even if Initialize has
        // replaced the field by the time it comes.
        var viewModel = _viewModel = new RallyMessageViewModel(flagName, playerName, isUnnamed);
        Controller.Bind(viewModel);
        guildController.GetGuildInfoById(guildController.GuildId, (guild, found) =>
        {
            // Without a guild the symbol stays hidden.
            if (!found || guild == null)
                return;
            viewModel.Guild = guild;
            GuildSymbol.Owner.Active = true;
            GuildSymbol.Set(DiscoveryClientHelper.GetFilteredTag(guild, guild.GuildId == guildController.GuildId && guildController.CanEditDetails()),
                guild.SymbolIcon1Id, guild.SymbolIcon2Id, guild.SymbolColor1Id, guild.SymbolColor2Id);
        });
    }

    public override void OnOpen()
    {
        base.OnOpen();
        SendButton.Clicked.Listen(OnSendButtonClicked);
        // Both right-hand values are read before either is assigned, so the old state is saved
        // before the HUD is hidden.
        PopupManager.Instance.Get<MapHUD>(hud => (_wasMapHudActive, hud.Owner.Active) = (hud.Owner.Active, false));
    }

    public override void OnFocus() => _viewModel?.RefreshDefaultText();

    public override void OnClose()
    {
        PopupManager.Instance.Get<MapHUD>(hud => hud.Owner.Active = _wasMapHudActive);
        SendButton.Clicked.Unlisten(OnSendButtonClicked);
        // Cleared so that the next opening doesn't begin with the old words.
        InputField.Text = "";
        base.OnClose();
    }

    protected override void OnStart() => InputField.Changed.Listen(line => _viewModel?.Line = line);

    private void OnSendButtonClicked()
    {
        // Must come before closing, because OnClose empties the input field that the message is
        // built from.
        _callBack?.Invoke(_viewModel!.GetMessage(InputField.Text));
        PopupManager.Instance.Close(this);
    }
}
