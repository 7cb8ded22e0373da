/*
 * Runs one form that either founds a guild or edits the player's own, from the first text to the
 * outcome. Bind must come first: it fills the inputs and builds the view model, which is given Act
 * to call with action names. Save trims and measures the texts and starts Verify, which consults
 * the profanity filter and goes on to Commit if nothing is objected to; SaveDefaults goes to
 * Commit directly. These routines are held in _saving, which Bind and OnClose stop, and they
 * report through SetState, which also locks or unlocks the inputs.
 */
namespace Ashmere.UX.Popup;

using Ashmere.UX.UserInput;
using Korvane.Sdk.Audio;
using Vexo.Sdk;
using static Ashmere.UX.GuildCreateViewModel;

/// <summary>The form to found a guild, or to change what the player's own one says of itself.</summary>
public sealed class GuildCreatePopup : PopupBase
{
    private const int PollMs = 500;
    private const double VerifiedSeconds = 1, PatienceSeconds = 20;

    private GuildController _guilds = null!;
    private GuildCreateViewModel _form = null!;
    private FrameRoutine? _saving;
    private Field[] _fields = [];

    public MviController Controller { get; set; } = null!;
    public TextInput NameInput { get; set; } = null!;
    public TextInput TagInput { get; set; } = null!;
    public TextInput DescriptionInput { get; set; } = null!;

    public Color UsualEdge { get; set; }
    public Color ShortEdge { get; set; }
    public Color ProfaneEdge { get; set; }

    public static void Open(GuildController controller, bool newGuild) =>
        PopupManager.Instance.Open<GuildCreatePopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Bind(controller, newGuild));

    public void Bind(GuildController controller, bool newGuild)
    {
        _guilds = controller;
        // A save still running from an earlier Bind would write its state into the new form, so
        // it's stopped before anything is replaced.
        _saving?.Stop();
        // The order matters twice: the texts below are paired with the fields by position, and
        // Save reports the first field that is too short.
        _fields =
        [
            new("Name", NameInput, ModerationValueType.Name, 100, 2),
            new("Tag", TagInput, ModerationValueType.Text, 10, 1),
            new("Description", DescriptionInput, ModerationValueType.Text, 1, 0),
        ];
        var guild = newGuild ? null : controller.Guild;
        string?[] texts = [guild?.Name, guild?.Tag, guild?.Description];
        foreach ((var field, var text) in _fields.Zip(texts))
        {
            field.Input.Text = text ?? "";
            // Drops the listeners of an earlier Bind, which hold Field objects that are no longer
            // in use and would otherwise pile up.
            field.Input.Changed.Clear();
            field.Input.Get<InputFieldCharacterCount>()!.Init(GetLength(field, "Maximum"));
            field.Input.Changed.Listen(_ => OnTextChanged(field));
            field.Check = null;
            Mark(field, UsualEdge);
        }

        Controller.Bind(_form = new GuildCreateViewModel(controller, newGuild, Act));
        LockInputs();
    }

    public override void OnClose()
    {
        base.OnClose();
        _saving?.Stop();
        _guilds?.GuildCreated -= OnGuildCreatedHandler;
    }

    protected override void OnCreate()
    {
        foreach (var input in (TextInput[])[NameInput, TagInput, DescriptionInput])
        {
            // Enter means the form, not only the field.
            input.Ended.Listen(_ =>
            {
                // Going by way of Act keeps the CanSave guard, so Enter does nothing while the
                // form can't be saved.
                if (input.Keyboard == KeyboardStatus.Done)
                    Act("Save");
            });
        }
    }

    public void OnGuildCreatedHandler(Guid guildId, GuildModel guild)
    {
        AudioEventManager.Instance.PlayEvent("UI/MoveIn");
        PopupManager.Instance.Close(this);
    }

    private static int GetLength(Field field, string which) => Ged.Instance.GetConfig<int>($"GuildCreatePopup.{field.Name}.Length.{which}");

    private static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);

    private static void Mark(Field field, Color edge) => field.Input.Get<UiShape>()!.BorderColor = edge;

    private void Act(string action)
    {
        // The conditions belong to the cases: an action that isn't allowed now matches none of
        // them and is silently dropped, like an unknown name.
        switch (action)
        {
            case "Save" when _form.CanSave:
                Save();
                break;
            case "Suggest" when _form.CanSuggest:
                (NameInput.Text, TagInput.Text) = _form.Suggested;
                _form.SuggestNext();
                break;
            case "UseDefaults" when _form.CanUseDefaults:
                _saving = StartRoutine(SaveDefaults());
                break;
            case "Leave" when _form.CanLeave:
                Leave();
                break;
            case "Close" when _form.CanClose:
                PopupManager.Instance.Close(this);
                break;
        }
    }

    private void OnTextChanged(Field field)
    {
        Mark(field, UsualEdge);
        field.Check = null;
        // The edited field's own verdict is already gone, so only the others can hold the message.
        // With name and tag both profane, changing the name leaves it up, and changing the tag as
        // well clears it.
        if (!_form.HasMessage || Array.Exists(_fields, other => other.Check?.Verdict == ProfanityStatus.Profane))
            return;
        _form.Message = "";
        _form.MarkDirty();
    }

    private void Save()
    {
        // All fields are trimmed and unmarked before any is measured, since the next loop returns
        // at the first short one and would leave old edges on those after it. The trimmed text is
        // written back because Verify and Commit read the inputs again.
        foreach (var field in _fields)
        {
            field.Input.Text = field.Input.Text.Trim();
            Mark(field, UsualEdge);
        }

        foreach (var field in _fields)
        {
            var minimum = TextHelpers.GetMinimumLength(field.Input.Text, GetLength(field, "Minimum"), field.MinCharacters);
            if (field.Input.Text.Length >= minimum)
                continue;
            Mark(field, ShortEdge);
            Tooltip.Explain(field.Input, Text($"GuildCreatePopup.{field.Name}.LengthRequired", minimum));
            return;
        }

        _saving = StartRoutine(Verify());
    }

    private IEnumerator Verify()
    {
        SetState(FormState.Verifying, "");
        // With the filter off no checks are made, and fields whose Check is null pass the test
        // below.
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.ProfanityFiltering, tutorialOverrides: true))
        {
            using var checker = new ProfanityChecker(_guilds.Pipeline);
            foreach (var field in _fields)
                checker.Add(field.Check = new ProfanityCheck(
                    field.Type, field.Input.Text, ProfanityCheckHelper.AutodetectLanguage, Ged.Instance.GetConfig<long>($"ProfanityFiltering.Guild.{field.Name}Timeout")));
            checker.Dispatch();
            while (!checker.IsFinished)
            {
                // 500 / 1000.0 gives half a second; dividing by a whole 1000 would give 0. Poll is
                // told the same 500 milliseconds.
                yield return Wait.Seconds(PollMs / 1000.0);
                checker.Poll(PollMs);
            }
        }

        if (Array.TrueForAll(_fields, field => field.Check == null || field.Check.Verdict == ProfanityStatus.Clean))
        {
            yield return Commit();
            yield break;
        }

        // A missing verdict outranks a bad one: a profane name with an unchecked tag ends as
        // Unverified, with no edge marked. The inputs stay locked then, as only Editing opens
        // them.
        if (Array.Exists(_fields, field => field.Check!.Verdict == ProfanityStatus.Unchecked))
        {
            SetState(FormState.Unverified, Text("GuildCreatePopup.ProfanityFilter.NoConnection"));
            yield break;
        }

        var profane = Array.FindAll(_fields, field => field.Check!.Verdict == ProfanityStatus.Profane);
        Array.ForEach(profane, field => Mark(field, ProfaneEdge));
        // The codes 100, 10 and 1 give each combination its own sum: a profane name and
        // description make 101. All three make 111, which falls to the last case. Returning to
        // Editing lets the player correct the texts.
        SetState(FormState.Editing, profane.Sum(field => field.Code) switch
        {
            1 => Text("GuildCreatePopup.ProfanityFilter.ProfaneDescription"),
            10 => Text("GuildCreatePopup.ProfanityFilter.ProfaneTag"),
            11 => Text("GuildCreatePopup.ProfanityFilter.ProfaneTagAndDescription"),
            100 => Text("GuildCreatePopup.ProfanityFilter.ProfaneName"),
            101 => Text("GuildCreatePopup.ProfanityFilter.ProfaneNameAndDescription"),
            110 => Text("GuildCreatePopup.ProfanityFilter.ProfaneNameAndTag"),
            _ => Text("GuildCreatePopup.ProfanityFilter.ProfaneAll"),
        });
    }

    /// <summary>Names that need no check: anybody could have them.</summary>
    private IEnumerator SaveDefaults()
    {
        var player = _guilds.Pipeline.PublicId;
        NameInput.Text = NameGenerationHelpers.GenerateDefaultGroupName(player);
        TagInput.Text = NameGenerationHelpers.GenerateDefaultGroupTag(player);
        DescriptionInput.Text = "";
        yield return Commit();
    }

    private IEnumerator Commit()
    {
        // Verified stays up for a second before anything is sent, and closing the popup meanwhile
        // stops the routine, so nothing is created or changed.
        SetState(FormState.Verified, "");
        yield return Wait.Seconds(VerifiedSeconds);
        SetState(FormState.Saving, "");
        var symbol = _form.Symbol;
        if (_form.IsNew)
        {
            StoryManager.Instance.Event(GameEvent.AbortContextTutorial, null);
            // Listening starts before the request, so the answer can't be missed. It lasts until
            // OnClose, so a guild created after the waiting has run out still closes the popup.
            _guilds.GuildCreated += OnGuildCreatedHandler;
            _guilds.CreateNewGuild(NameInput.Text, DescriptionInput.Text, TagInput.Text, symbol[0], symbol[0], symbol[1], symbol[2], _form.IsOpenForAll);
        }
        else
        {
            _guilds.EditGuild(NameInput.Text, DescriptionInput.Text, TagInput.Text, symbol[0], symbol[0], symbol[1], symbol[2], _form.IsOpenForAll);
        }

        var end = World.Clock.RealTime + PatienceSeconds;
        // For a new guild this only measures time, since OnGuildCreatedHandler closes the popup
        // and OnClose then stops the routine. An edit closes it on the first pass that finds a
        // guild not marked profane. Started at 100 seconds, the loop gives up at 120.
        while (World.Clock.RealTime < end)
        {
            if (!_form.IsNew && _guilds.Guild is { IsProfane: false })
            {
                PopupManager.Instance.Close(this);
                yield break;
            }

            yield return null;
        }

        SetState(FormState.Unanswered, Text("GuildCreatePopup.NoAnswer"));
    }

    private void Leave()
    {
        var guild = _guilds.Guild!;
        _guilds.DisplayLeaveWarning(DiscoveryClientHelper.GetFilteredName(guild, _guilds.Pipeline.PublicId, _guilds.GuildId, Ged.Instance.GuildRank!), accepted =>
        {
            if (!accepted)
                return;
            PopupManager.Instance.Close(this);
            _guilds.LeaveGuild(checkForSeasonEndReward: true, GuildMemberRemovalReason.Voluntary);
        });
    }

    private void SetState(FormState state, string message)
    {
        (_form.State, _form.Message) = (state, message);
        _form.MarkDirty();
        LockInputs();
    }

    private void LockInputs() => Array.ForEach(_fields, field => field.Input.Interactable = _form.State == FormState.Editing && _form.CanEdit);

    private sealed record Field(string Name, TextInput Input, ModerationValueType Type, int Code, int MinCharacters)
    {
        /// <summary>
        /// Null until Verify makes a check, and again after Bind or an edit, so that a verdict
        /// isn't kept for a text that has changed.
        /// </summary>
        public ProfanityCheck? Check { get; set; }
    }
}
