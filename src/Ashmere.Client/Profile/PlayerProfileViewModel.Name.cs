namespace Ashmere.UX.Popup;

using Korvane.Sdk.ModelFramework.Moderation;
using Vexo.Sdk;

/// <summary>Another name: when it may be, whether it will do, and what the player sees of that.</summary>
public sealed partial class PlayerProfileViewModel
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;
    private const float PollSeconds = 0.5f, SecondsToLook = 1;

    private ProfanityCheck? _nameCheck;

    public string CurrentName => player.Info?.PlayerName ?? "";
    public bool HasEverChangedNames => player.LastNameChangeTimestamp != 0;
    public long NameChangeDelayDuration => Ged.Instance.GetConfig<long>("PlayerProfilePopup.NameChangeDelayDuration");
    public bool CanChangeNames => TimeUntilNameCanBeChangedAgain == 0 || _info == null || _info.PlayerId != pipeline.PublicId;
    public bool HaveChangeNameToken => !RequiresToken || player.HasNameChangingToken() || IsNameProfane;
    public bool CanChangeNamesAndHaveToken => CanChangeNames && HaveChangeNameToken;
    public bool CanEditOwnName => IsMyPlayer && CanChangeNamesAndHaveToken;
    public bool ShowsWhyNot => IsMyPlayer && !CanChangeNamesAndHaveToken;
    public long TimeUntilNameCanBeChangedAgain => HasEverChangedNames ? Math.Max(0, player.LastNameChangeTimestamp + NameChangeDelayDuration - pipeline.Time) : 0;
    public string TimeUntilNameCanBeChangedAgainText => DateTimeHelpers.LocalizeTime(TimeUntilNameCanBeChangedAgain);

    /// <summary>A name costs a token, and time must have passed.</summary>
    public string WhyNot => CanChangeNames ? WithOpeningLevel(Localization.Instance.GetText("PlayerProfile.NeedsToken", TokenName))
        : player.HasNameChangingToken() ? Localization.Instance.GetText("PlayerProfile.HasToken", TokenName, TimeUntilNameCanBeChangedAgainText)
        : WithOpeningLevel(Localization.Instance.GetText("PlayerProfile.NeedsTime", TokenName, TimeUntilNameCanBeChangedAgainText));

    /// <summary>On the boat, while it is typed.</summary>
    public string PaintedName { get; private set; } = "";

    public bool IsNameVerificationOngoing => _nameCheck is { Status: ProfanityCheckStatus.Ongoing };
    public bool CanVerifyName => _nameCheck is null or { Status: ProfanityCheckStatus.Unstarted or ProfanityCheckStatus.Profane };
    public bool CanEditName => CanVerifyName;
    public bool HasFailedToVerifyName => _nameCheck is { Status: ProfanityCheckStatus.Timeout or ProfanityCheckStatus.ServiceDisabled };
    public bool HasNameVerificationFailed => HasFailedToVerifyName || IsNameProfane;
    public bool IsNameClean => _nameCheck is { Status: ProfanityCheckStatus.Clean };
    public bool IsNameProfane => _nameCheck is { Status: ProfanityCheckStatus.Profane };
    public bool CanCancelNameChange => player.Info?.IsProfane != true && !IsNameVerificationOngoing && !IsNameClean && !_isSaving;
    public bool CanConfirm => !IsNameVerificationOngoing && !IsNameClean && !IsNameProfane && !_isSaving;
    public string DefaultName => NameGenerationHelpers.GenerateDefaultPlayerName(pipeline.PublicId);

    /// <summary>What others see as the default name.</summary>
    public string Unnamed => Localization.Instance.GetText("Player.Name");

    public string Problem =>
        IsNameProfane ? Localization.Instance.GetText("EnterNamePopup.Profane") : HasFailedToVerifyName ? Localization.Instance.GetText("EnterNamePopup.NotChecked") : "";

    /// <summary>As the trader calls it.</summary>
    private static string TokenName => Localization.Instance.GetText($"{CurrencyHelpers.ChangeNameToken}.Name");

    private bool RequiresToken => FeatureUnlock.IsEnabled(player, Ged.Instance, GameFeature.RequiresNameChangingToken);

    private bool _isSaving;

    public void ResetNameVerificationStatus(string name)
    {
        (_nameCheck, _isSaving, PaintedName) = (null, false, name);
        MarkDirty();
    }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        base.Event(action, item, sender);
        if (action == "OnEditNameClicked")
        {
            PopupManager.Instance.Get<PlayerProfilePopup>(profile => PopupManager.Instance.Open<EnterNamePopup>(OnTop, popup => popup.Init(profile.Controller)));
            return;
        }

        if (PopupManager.Instance.GetFromCache<EnterNamePopup>() is not { } input)
            return;
        switch (action)
        {
            case "OnConfirmNameClicked" when CanConfirm && input.ValidateName():
                Confirm(input, input.DesiredName, () => input.StartRoutine(VerifyNameForProfanity(input)));
                break;
            case "OnContinueWithDefaultNameClicked" when !_isSaving:
                input.DesiredName = DefaultName;
                Confirm(input, DefaultName, () => input.StartRoutine(Save(input)));
                break;
            case "OnCancelClicked" when CanCancelNameChange:
                input.OnCancel();
                PopupManager.Instance.Close(input);
                break;
        }
    }

    /// <summary>Another letter may have made it a good name.</summary>
    public void OnNameEdited(string name)
    {
        PaintedName = name;
        if (HasNameVerificationFailed)
            _nameCheck = null;
        MarkDirty();
    }

    /// <summary>Beginners hear, too, when the trader begins to sell tokens.</summary>
    private string WithOpeningLevel(string price) => ShopUtil.GetOpeningLevel(CurrencyHelpers.ChangeNameToken) is var level && player.Level < level
        ? TextHelpers.JoinSentences(price, Localization.Instance.GetText("PlayerProfile.TokenFromLevel", level)) : price;

    /// <summary>A token is only taken after a question.</summary>
    private void Confirm(EnterNamePopup input, string name, Action go)
    {
        if (!RequiresToken || name == CurrentName)
        {
            go();
            return;
        }

        PopupManager.Instance.Open<GenericConfirmationPopup>(OnTop, popup => popup.Show(
            Localization.Instance.GetText("GenericMessage.ConfirmButton"), Localization.Instance.GetText("GenericMessage.CancelButton"),
            WithOpeningLevel(Localization.Instance.GetText("NameChangeConfirmation.Message", TextHelpers.Escape(name), TokenName)),
            Localization.Instance.GetText("NameChangeConfirmation.Title"),
            accepted =>
            {
                if (accepted)
                    go();
            },
            // The first name is free.
            hideNoButton: false, isPaid: player.LastNameChangeTimestamp != 0));
        input.StartRoutine(TypeOn(input));
    }

    /// <summary>Whoever doesn't say yes wants another name.</summary>
    private IEnumerator TypeOn(EnterNamePopup input)
    {
        while (PopupManager.Instance.IsOpen<GenericConfirmationPopup>())
            yield return null;
        if (CanConfirm)
            input.NameInput.PlayerNameInputField.Focus();
    }

    private IEnumerator VerifyNameForProfanity(EnterNamePopup input)
    {
        _nameCheck = null;
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.ProfanityFiltering, tutorialOverrides: true))
        {
            using var checker = new ProfanityChecker(pipeline);
            var check = _nameCheck = new ProfanityCheck(ModerationValueType.Name, input.DesiredName, "*", Ged.Instance.GetConfig<long>("ProfanityFiltering.Player.NameTimeout"));
            checker.Add(check);
            checker.Dispatch();
            MarkDirty();
            while (!checker.IsFinished)
            {
                yield return Wait.Seconds(PollSeconds);
                checker.Poll((long)(PollSeconds * 1000));
            }

            MarkDirty();
            if (check.Status != ProfanityCheckStatus.Clean)
                yield break;
        }

        yield return input.StartRoutine(Save(input));
    }

    /// <summary>Once the player has seen it on the boat.</summary>
    private IEnumerator Save(EnterNamePopup input)
    {
        (_isSaving, PaintedName) = (true, input.NameInput.Name);
        MarkDirty();
        yield return Wait.Seconds(SecondsToLook);
        input.SaveName(input.DesiredName);
        PopupManager.Instance.Close(input);
    }
}
