using Ashmere.Model;
using Ashmere.Model.Map;
using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>Lets the player report a place where nothing should be.</summary>
public sealed class MapReportPopup : PopupBase
{
    private static readonly ILog s_log = LogManager.GetLogger<MapReportPopup>();

    private CommandPipeline _pipeline = null!;
    private string _placeId = "";
    private GeoCoordinates _location;

    /// <summary>Why a place is bad. Reports bear the names.</summary>
    public enum BadLocationReason
    {
        Other = 0,
        NotPedestrianAccessible = 1,
        NotOpenToPublic = 2,
        PermanentlyClosed = 3,
    }

    public List<ReportItem> Items { get; set; } = [];
    public TextInput TellMoreField { get; set; } = null!;
    public UiShape TellMoreBG { get; set; } = null!;
    public UiText Terms { get; set; } = null!;

    /// <summary>Of a field that is in order, and of one that misses something.</summary>
    public Color RightColor { get; set; } = Color.White;

    public Color WrongColor { get; set; }

    public void Initialize(PlayerModel player, CommandPipeline pipeline, string placeId, GeoCoordinates location, string? poiType)
    {
        (_pipeline, _placeId, _location) = (pipeline, placeId, location);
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
        ReportItem? chosen = Items.Find(item => item.Button.IsOn);
        bool told = chosen?.Type != BadLocationReason.Other || TellMoreField.Text.Length > 0;
        Mark(chosen != null, told);
        if (chosen == null || !told)
            return;

        s_log.Info(() => $"Submit report Id:{_placeId} Type:{chosen.Type} Details:{TellMoreField.Text} LonLat:{_location.Longitude}:{_location.Latitude}");
        _pipeline.ExecuteCommand(new ReportBadPointCommand
        {
            PlaceID = _placeId,
            Lon = (FixedPoint)_location.Longitude,
            Lat = (FixedPoint)_location.Latitude,
            Type = chosen.Type.ToString(),
            ReasonDetails = TellMoreField.Text,
            GoogleCallbackSuccess = true,
            GoogleResponse = "",
        });
        PopupManager.Instance.Close(this);
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostBadPointReportSuccess(success: true, ""));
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

    private void Mark(bool reasons, bool details)
    {
        Items.ForEach(item => item.Label.Color = reasons ? RightColor : WrongColor);
        TellMoreBG.BorderColor = details ? RightColor : WrongColor;
    }

    public sealed record ReportItem(BadLocationReason Type, UiToggle Button, UiText Label);
}
