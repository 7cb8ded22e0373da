namespace Ashmere.UX.Popup;

using Ashmere.Map.Features;

/// <summary>A hero asks for the player's place before the system does, and asks again after a no.</summary>
public sealed class LocationPermissionHeadsUpPopup : PopupBase
{
    private int _timesAsked;

    /// <summary>One for each time of asking; the last serves all later ones.</summary>
    public List<PermissionAskingObjects> Configurations { get; set; } = [];

    private bool IsAtDesk => World.Use<AndroidBridge>().Activity is DesktopActivity;

    private PermissionAskingObjects Shown => Configurations[int.Clamp(_timesAsked, 0, Configurations.Count - 1)];

    public void Initialize(int timesAsked)
    {
        _timesAsked = timesAsked;
        // At a desk nothing else knows the streets of a town.
        var needsMap = IsAtDesk && World.Use<MapExtract>().File.Length == 0;
        foreach (var configuration in Configurations)
        {
            configuration.First.MapNote.Active = configuration.Second.MapNote.Active = needsMap;
            configuration.MainHolder.Active = configuration == Shown;
            configuration.First.Holder.Active = configuration == Shown;
            configuration.Second.Holder.Active = false;
        }
    }

    /// <summary>The question waits for an answer.</summary>
    public override bool TakeBackButton() => true;

    protected override void OnStart()
    {
        for (var i = 0; i < Configurations.Count; i++)
        {
            var configuration = Configurations[i];
            var number = i + 1;
            // The first time is about what the system asks next, and at a desk it asks nothing.
            SetUp(configuration.First, number == 1 && IsAtDesk ? "FTUE.LocationPrompt.AtDesk" : $"FTUE.LocationPrompt.HeroReaction0{number}",
                $"FTUE.Location_Permission_101.PromptButton.Yes.0{number}", $"FTUE.Location_Permission_101.PromptButton.No.0{number}");
            SetUp(configuration.Second, $"FTUE.LocationDenied.HeroReaction0{number}",
                $"FTUE.Location_Permission_101.DeniedButton.Yes.0{number}", $"FTUE.Location_Permission_101.DeniedButton.No.0{number}");
            configuration.First.No.Clicked.Listen(() => OnFirstNo(configuration));
            configuration.Second.No.Clicked.Listen(OnNo);
        }
    }

    private static void Report(LocationPermissionLoopEvents step) =>
        StoryManager.Instance.Pipeline?.ExecuteCommand(new ReportLocationPermissionStepCommand(step));

    private void SetUp(PermissionAskingObjects.Question question, string infoId, string yesId, string noId)
    {
        question.Info.Text = Localization.Instance.GetText(infoId);
        question.YesLabel.Text = Localization.Instance.GetText(yesId);
        question.NoLabel.Text = Localization.Instance.GetText(noId);
        question.Yes.Clicked.Listen(OnYes);
    }

    private void OnFirstNo(PermissionAskingObjects configuration)
    {
        configuration.Second.Holder.Active = true;
        configuration.First.Holder.Active = false;
        Report(LocationPermissionLoopEvents.LocationPermissionIngameDecline);
    }

    private void OnYes()
    {
        Report(Shown.Second.Holder.Active
            ? LocationPermissionLoopEvents.LocationPermissionFacepalmAccept
            : LocationPermissionLoopEvents.LocationPermissionIngameAccept);
        Answer(GameEvent.OnLocationPermissionYes);
    }

    private void OnNo()
    {
        Report(LocationPermissionLoopEvents.LocationPermissionFacepalmDecline);
        Answer(GameEvent.OnLocationPermissionNo);
    }

    private void Answer(GameEvent answer)
    {
        StoryManager.Instance.Event(answer, null);
        PopupManager.Instance.Close(this);
    }
}
