/*
 * Holds the state of the form that founds a guild or edits the player's own: the chosen emblem,
 * the door, a message and the stage of saving. The three lists of choices carry the selection in
 * their IsChosen flags. Choose and Pick set those flags and then call ShowEmblem, which rebuilds
 * Emblem from them. Event handles the symbol and the door here and hands other actions to the
 * callback given at construction. State and Message are assigned by the form's owner, and the Can
 * and Is properties are worked out from them and from the player's rights at each read.
 */
namespace Ashmere.UX;

/// <summary>What the form shows. The texts themselves stand in its inputs.</summary>
public sealed class GuildCreateViewModel : ViewModelBase
{
    private readonly GuildController _guilds;
    private readonly Action<string> _act;
    /// <summary>
    /// One localized text holds all the suggestions, parted by a comma and a space, so a name can't
    /// contain that pair itself.
    /// </summary>
    private readonly string[] _suggestions = Text("GuildCreatePopup.Suggestions").Split(", ");
    /// <summary>
    /// The indices from when the symbol editor was opened, for DiscardSymbol to put back.
    /// </summary>
    private int[] _before = [];
    private int _suggestion;

    public GuildCreateViewModel(GuildController guilds, bool isNew, Action<string> act)
    {
        (_guilds, IsNew, _act) = (guilds, isNew, act);
        var symbols = GuildSymbolAssetHolder.Instance;
        // Whoever picks among signs looks at their shape alone.
        Icons =
        [
            .. symbols.SymbolIcons1.Select((_, i) => new SymbolChoice(SymbolChoice.SymbolPart.Icon, i) { Emblem = new GuildDiscovery { SymbolIcon1Id = i, SymbolIcon2Id = i } })
        ];
        Colors1 = [.. symbols.SymbolColors1.Select((color, i) => new SymbolChoice(SymbolChoice.SymbolPart.Color1, i) { Ink = color.Color })];
        Colors2 = [.. symbols.SymbolColors2.Select((color, i) => new SymbolChoice(SymbolChoice.SymbolPart.Color2, i) { Ink = color.Color })];
        // Has to follow the three lists, since it marks entries in them. A new guild, or an edit
        // without a guild at hand, begins with the first sign and the first of both inks.
        Choose(isNew || guilds.Guild is not { } guild ? [0, 0, 0] : [guild.SymbolIcon1Id, guild.SymbolColor1Id, guild.SymbolColor2Id]);
        IsOpenForAll = isNew || guilds.Guild?.OpenForAll == true;
        _suggestion = Chance.Range(0, _suggestions.Length);
    }

    public enum FormState
    {
        Editing,
        Verifying,
        Verified,

        /// <summary>The backend was asked; nothing can be changed meanwhile.</summary>
        Saving,

        /// <summary>Nobody could check the texts.</summary>
        Unverified,

        /// <summary>Nobody has confirmed it. The answer may still come.</summary>
        Unanswered,
    }

    public bool IsNew { get; }

    public List<SymbolChoice> Icons { get; }

    public List<SymbolChoice> Colors1 { get; }

    public List<SymbolChoice> Colors2 { get; }

    public FormState State { get; set; }

    public string Message { get; set; } = "";

    public bool IsEditingSymbol { get; private set; }

    public bool IsShowingForm => !IsEditingSymbol;

    public bool IsOpenForAll { get; set; }

    /// <summary>
    /// List positions in the order sign, first ink, second ink, which Choose takes back unchanged.
    /// They equal the Index of each choice because the lists are built in index order.
    /// </summary>
    public int[] Symbol => [Find(Icons), Find(Colors1), Find(Colors2)];

    /// <summary>The emblem as it stands, without a tag.</summary>
    public GuildDiscovery Emblem { get; private set; } = new();

    /// <summary>Its parts, each above its colours.</summary>
    public Sprite? Ground => GuildSymbolAssetHolder.Instance.GetIcon1(Emblem.SymbolIcon1Id);

    public Sprite? Sign => GuildSymbolAssetHolder.Instance.GetIcon2(Emblem.SymbolIcon2Id);

    public string Title => IsNew ? Text("GuildCreatePopup.Title") : Text("GuildCreatePopup.Edit.Title");

    public string Info => IsNew ? Text("GuildCreatePopup.Info") : Text("GuildCreatePopup.Edit.Info");

    public string SaveLabel => IsNew ? Text("GuildCreatePopup.CreateButton.Label") : Text("GuildCreatePopup.SaveButton.Label");

    /// <summary>A name and a tag, for those to whom none occurs.</summary>
    public (string Name, string Tag) Suggested
    {
        get
        {
            var words = _suggestions[_suggestion];
            // The last space parts name and tag, so a name may have several words: "Night Owls
            // OWL" gives "Night Owls" and "OWL". Every entry needs a space, because without one
            // the index is -1 and the slice throws.
            var end = words.LastIndexOf(' ');
            return (words[..end], words[(end + 1)..]);
        }
    }

    public string Suggestion => Localization.Instance.GetText("GuildCreatePopup.Suggestion", Suggested.Name);

    public bool CanSuggest => IsNew && CanChange;

    public bool HasMessage => Message.Length > 0;

    public bool CanEdit => IsNew || _guilds.CanEditDetails();

    /// <summary>
    /// The texts and the symbol share the form, so nothing in it can be changed while the symbol
    /// editor covers it.
    /// </summary>
    public bool CanChange => State == FormState.Editing && CanEdit && IsShowingForm;

    /// <summary>The form says what was refused until all of it has been changed.</summary>
    public bool CanSave => CanChange && !HasMessage;

    public bool CanUseDefaults => State == FormState.Unverified;

    public bool IsWorking => State is FormState.Verifying or FormState.Verified or FormState.Saving;

    public bool IsEditingGuild => !IsNew && IsShowingForm;

    public bool CanChangeDoor => _guilds.CanEditOpenState();

    /// <summary>Texts that won't do have to be changed first.</summary>
    public bool CanLeave => IsEditingGuild && State == FormState.Editing && !IsHeld;

    public bool CanClose => !IsWorking && !IsHeld;

    /// <summary>
    /// A guild with refused texts holds whoever may edit them in the form. A member without that
    /// right couldn't mend them and so isn't held.
    /// </summary>
    private bool IsHeld => !IsNew && _guilds.Guild?.IsProfane == true && _guilds.CanEditDetails();

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "Pick":
                Pick((SymbolChoice)item!);
                break;
            // When a guard here doesn't hold, the action falls to the default case and reaches the
            // callback.
            case "EditSymbol" when CanEdit && State == FormState.Editing:
                _before = Symbol;
                IsEditingSymbol = true;
                break;
            // Pick has already updated the flags and Emblem, so applying only has to close the
            // editor.
            case "ApplySymbol":
                IsEditingSymbol = false;
                break;
            case "DiscardSymbol" when IsEditingSymbol:
                Choose(_before);
                IsEditingSymbol = false;
                break;
            case "ToggleDoor" when CanChangeDoor:
                IsOpenForAll = !IsOpenForAll;
                break;
            default:
                _act(action);
                break;
        }

        // Runs after the callback too, so that changes it made to State or Message are shown.
        MarkDirty();
    }

    public void SuggestNext() => _suggestion = (_suggestion + 1) % _suggestions.Length;

    private static string Text(string key) => Localization.Instance.GetText(key);

    /// <summary>
    /// FindIndex gives -1 when nothing is chosen; the first entry then counts as the choice.
    /// </summary>
    private static int Find(List<SymbolChoice> choices) => int.Max(0, choices.FindIndex(choice => choice.IsChosen));

    /// <summary>
    /// An index beyond its list marks nothing there, and Find then falls back to 0. With 30 signs,
    /// a stored 40 is shown as sign 0.
    /// </summary>
    private void Choose(int[] symbol)
    {
        foreach ((var choices, var index) in new[] { Icons, Colors1, Colors2 }.Zip(symbol))
            choices.ForEach(choice => choice.IsChosen = choice.Index == index);
        ShowEmblem();
    }

    /// <summary>
    /// Compares references, so the choice has to come from this model's own lists. Exactly that one
    /// stays chosen in its list, and the other two lists keep theirs.
    /// </summary>
    private void Pick(SymbolChoice choice)
    {
        foreach (var other in choice.Part switch { SymbolChoice.SymbolPart.Icon => Icons, SymbolChoice.SymbolPart.Color1 => Colors1, _ => Colors2 })
            other.IsChosen = other == choice;
        ShowEmblem();
    }

    /// <summary>
    /// One sign index fills both icon ids, because ground and sign are picked as a pair. Emblem is
    /// replaced and not altered, so an emblem handed out earlier keeps its values.
    /// </summary>
    private void ShowEmblem()
    {
        var symbol = Symbol;
        Emblem = new GuildDiscovery { SymbolIcon1Id = symbol[0], SymbolIcon2Id = symbol[0], SymbolColor1Id = symbol[1], SymbolColor2Id = symbol[2] };
    }
}
