namespace Ashmere.UX.Popup;

using Ashmere.Map.Data;
using Ashmere.Model.Map;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;

/// <summary>Lets the player report a place where nothing should be.</summary>
public sealed class MapReportPopup : PopupBase
{
    private static readonly ILog s_log = LogManager.GetLogger<MapReportPopup>();

    private CommandPipeline _pipeline = null!;
    private string _placeId = "";
    private GeoCoordinates _location;
    private bool _isGenerated;

    public List<ReportItem> Items { get; set; } = [];
    public TextInput TellMoreField { get; set; } = null!;
    public UiShape TellMoreBG { get; set; } = null!;
    public UiText Terms { get; set; } = null!;

    /// <summary>Of a field that is in order, and of one that misses something.</summary>
    public Color RightColor { get; set; } = Color.White;

    public Color WrongColor { get; set; }

    public void Initialize(PlayerModel player, CommandPipeline pipeline, string placeId, GeoCoordinates location, string? poiType)
    {
        (_pipeline, _placeId, _location, _isGenerated) = (pipeline, placeId, location, poiType == RegionSurvey.MadeUpPlace);
        Terms.Text = Localization.Instance.GetText("BadPointReporting.Terms");
    }

    public override void OnOpen()
    {
        base.OnOpen();
        Items.ForEach(item => item.Button.IsOn = false);
        TellMoreField.Text = "";
        Mark(reasons: true, details: true);
    }

    public void OnCloseButtonClicked() => PopupManager.Instance.Close(this);

    public void OnSubmitButtonClicked()
    {
        var chosen = Items.Find(item => item.Button.IsOn);
        var told = chosen?.Type != BadLocationReason.Other || TellMoreField.Text.Length > 0;
        Mark(chosen != null, told);
        if (chosen == null || !told)
            return;

        // The answer may come when the popup is open for another place.
        var report = new ReportBadPointCommand
        {
            PlaceID = _placeId,
            Lon = (FixedPoint)_location.Longitude,
            Lat = (FixedPoint)_location.Latitude,
            Type = chosen.Type.ToString(),
            ReasonDetails = TellMoreField.Text,
        };
        s_log.Info(() => $"Submit report Id:{_placeId} Type:{report.Type} Details:{report.ReasonDetails} LonLat:{_location.Longitude}:{_location.Latitude}");
        // Nobody else knows the places that the game has made up.
        if (!_isGenerated && World.Use<OutsideServices>().Places is { } register)
            register.ReportBadPlace(_placeId, chosen.Type, report.ReasonDetails, error => Finish(report, error));
        else
            Finish(report, null);
        PopupManager.Instance.Close(this);
    }

    protected override void OnStart()
    {
        Items.ForEach(item => item.Button.Changed.Listen(on =>
        {
            if (on)
                Mark(reasons: true, details: true);
        }));
        TellMoreField.Changed.Listen(_ => Mark(reasons: true, details: true));
    }

    private void Finish(ReportBadPointCommand report, string? error)
    {
        (report.GoogleCallbackSuccess, report.GoogleResponse) = (error == null, error ?? "");
        s_log.Info(() => $"Submit report success: {report.GoogleCallbackSuccess} details: {report.GoogleResponse}");
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostBadPointReportSuccess(error == null, error ?? ""));
        _pipeline.ExecuteCommand(report);
    }

    private void Mark(bool reasons, bool details)
    {
        Items.ForEach(item => item.Label.Color = reasons ? RightColor : WrongColor);
        TellMoreBG.BorderColor = details ? RightColor : WrongColor;
    }

    public sealed record ReportItem(BadLocationReason Type, UiToggle Button, UiText Label);
}
