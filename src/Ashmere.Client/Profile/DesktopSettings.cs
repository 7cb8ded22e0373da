namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.Map.Features;

/// <summary>What only a game at a desk needs: where the player is, and the map that he walks on.</summary>
public sealed class DesktopSettings : SceneComponent
{
    /// <summary>As the field shows it. The player may have left it meanwhile, and leaving the field doesn't lead him back.</summary>
    private string _place = "";

    public TextInput Place { get; set; } = null!;

    public TextInput Map { get; set; } = null!;

    /// <summary>Tells who is on a walk from home that another place is one of home.</summary>
    public SceneObject Roaming { get; set; } = null!;

    /// <summary>Tells what is wrong with either.</summary>
    public UiText Problem { get; set; } = null!;

    private MapExtract Extract => World.Use<MapExtract>();

    protected override void OnEnable()
    {
        if (World.Use<AndroidBridge>().Activity is not DesktopActivity)
        {
            Owner.Active = false;
            return;
        }

        Place.Text = _place = World.Use<DesktopPlace>().Text;
        Map.Text = Extract.Chosen;
        Roaming.Active = StoryManager.Instance.Player?.IsFreeRoaming == true;
        Tell("");
        Place.Ended.Listen(OnPlaceChosen);
        Map.Ended.Listen(OnMapChosen);
        Place.Changed.Listen(OnTyped);
        Map.Changed.Listen(OnTyped);
        Extract.Failed += OnMapFailed;
        Extract.Opened += OnMapOpened;
    }

    protected override void OnDisable()
    {
        Place.Ended.Unlisten(OnPlaceChosen);
        Map.Ended.Unlisten(OnMapChosen);
        Place.Changed.Unlisten(OnTyped);
        Map.Changed.Unlisten(OnTyped);
        Extract.Failed -= OnMapFailed;
        Extract.Opened -= OnMapOpened;
    }

    /// <summary>What was wrong is being mended.</summary>
    private void OnTyped(string text) => Tell("");

    private void OnPlaceChosen(string text)
    {
        if (text == _place)
            return;
        _place = text;
        Tell(World.Use<DesktopPlace>().Choose(text) ? "" : Localization.Instance.GetText("PlayerSettings.PlaceUnknown"));
    }

    private void OnMapChosen(string file)
    {
        Extract.Choose(MapExtract.FindPath(file));
        ShowPlace();
    }

    private void OnMapOpened(ExtractStore store) => ShowPlace();

    /// <summary>A map may have taken the player along, or let him go home.</summary>
    private void ShowPlace()
    {
        if (!Place.IsEditing)
            Place.Text = _place = World.Use<DesktopPlace>().Text;
    }

    private void OnMapFailed(string file, string problem) => Tell(problem);

    private void Tell(string problem)
    {
        Problem.Text = problem;
        Problem.Owner.Active = problem.Length > 0;
    }
}
