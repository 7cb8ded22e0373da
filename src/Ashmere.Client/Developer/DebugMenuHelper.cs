/*
 * Gathers what identifies the player and the session, for the debug menu and for bug reports.
 * Other code hands in the ids through the setters, and they stay in static fields until replaced.
 * SendFeedbackEmail has WriteReport join them with build, game data and location, logs the text
 * and opens it as a mail. Offer and Withdraw bind and unbind an object's commands in the menu and,
 * like UpdateHeaderInfo, do nothing where HasMenu is false.
 */
namespace Ashmere.Client.Services;

using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Spatial;

/// <summary>Who plays, in which session, and a mail that tells it all to the makers.</summary>
public static class DebugMenuHelper
{
    private const string Mailbox = "bugs@ashmere.example";

    private static string s_userId = "";
    private static string s_helpshiftId = "";
    /// <summary>
    /// Already formatted as text. Null leaves the token out of the report.
    /// </summary>
    private static string? s_sessionToken;

    public static void SetUserId(string userId) => s_userId = userId;

    public static void SetHelpshiftId(string helpshiftId) => s_helpshiftId = helpshiftId;

    /// <param name="token">18 bytes, or null for none.</param>
    public static void SetSessionToken(byte[]? token) => s_sessionToken = token == null ? null : FormatSessionToken(token);

    /// <summary>Never without a build, as in tests.</summary>
    public static bool HasMenu => BuildConfigurationManager.Instance.ActiveConfiguration is { IsDebugMenuEnabled: true };

    /// <summary>Lists an object's own commands in the debug menu, until <see cref="Withdraw"/>. Players have no such menu.</summary>
    public static void Offer(object owner)
    {
        if (HasMenu)
            DebugMenuManager.Instance.BindProvider(owner, new ObjectDebugMenuItemProvider(owner));
    }

    public static void Withdraw(object? owner)
    {
        // The menu ends before those who offer something when the game does.
        if (owner != null && HasMenu)
            DebugMenuManager.Instance?.UnbindProvider(owner);
    }

    /// <summary>After something that the menu's header tells has changed.</summary>
    public static void UpdateHeaderInfo()
    {
        if (HasMenu)
            World.Current.Find<DebugMenuHeader>()?.Refresh();
    }

    public static string EscapeURL(string s) => Uri.EscapeDataString(s);

    public static string GetPlayerDashboardUrl() => $"{BuildConfiguration.Active.DashboardUrl.TrimEnd('/')}/players/Helpshift/{s_helpshiftId}";

    [DebugMenuInput(999, "Editor/Open on Dashboard")]
    public static void OpenPlayerOnDashboard()
    {
        // Without an id there is no page to point to, so the command does nothing.
        if (s_helpshiftId != "")
            World.Current.Use<Device>().Open(GetPlayerDashboardUrl());
    }

    [DebugMenuInput(1000, "Bug Report")]
    public static void SendBugReport() => SendFeedbackEmail(Mailbox);

    public static void SendFeedbackEmail(string emailAddress)
    {
        var device = World.Current.Use<Device>();
        var system = OperatingSystem.IsAndroid() ? "Android " : "";
        string subject = $"Issue in {device.AppName} {system}{device.AppVersion} ({device.Model})", body = WriteReport();
        World.Current.Log.Info(body);
        // Subject and body are values in a query, where a bare "&" or line break would cut them
        // short, so both are escaped.
        device.Open($"mailto:{emailAddress}?subject={EscapeURL(subject)}&body={EscapeURL(body)}");
    }

    internal static string FormatSessionToken(ReadOnlySpan<byte> token)
    {
        // Needs 18 bytes, and a shorter token throws. Bytes 0-1 are read big-endian, 2-9
        // little-endian, and 10-13 and 14-17 as two little-endian halves, the first of them the
        // upper one. If those halves hold 2 and 3, the last group is 0000000200000003.
        var last = ((long)BinaryPrimitives.ReadInt32LittleEndian(token[10..]) << 32) + BinaryPrimitives.ReadInt32LittleEndian(token[14..]);
        return $"{BinaryPrimitives.ReadUInt16BigEndian(token):x4}-{BinaryPrimitives.ReadInt64LittleEndian(token[2..]):x16}-{last:x16}";
    }

    private static string WriteReport()
    {
        var server = GlobalState.ServerApplicationVersion is { Length: > 0 } version ? version : "Unknown";
        // The two line breaks leave room above the report for the sender's own words.
        var body = new StringBuilder("\n\n");
        body.AppendLine(BuildConfiguration.Active.OfflineMode ? "Model: OFFLINE" : $"Model: {server} (server)");
        body.AppendLine(GedExtensions.WriteInfo(Ged.Instance, "BinaryMultipartGameDataMain"));
        body.AppendLine(GedExtensions.WriteInfo(LocalizationData.Instance));
        // The error screen has no session any more.
        var places = StateManager.Instance.CurrentState is ErrorState ? null : StateManager.Instance.GlobalState?.LocationService;
        // The line gives longitude before latitude, while FromDegrees takes latitude first.
        // Without a known location the line is left out.
        if (places != null && places.TryToGetLastLocation(out _, out var place))
            body.AppendLine(CultureInfo.InvariantCulture, $"Location: {place.Longitude},{place.Latitude} ({S2CellId.FromDegrees(place.Latitude, place.Longitude)})");
        // Id and token share one line, which the AppendLine after them ends. With neither set,
        // that line is empty.
        if (s_userId != "")
            body.Append($"PublicId: {s_userId} ");
        if (s_sessionToken != null)
            body.Append($"SessionToken: {s_sessionToken}");
        body.AppendLine();
        if (s_helpshiftId != "")
            body.AppendLine($"Dashboard Page: {GetPlayerDashboardUrl()}");
        return body.ToString();
    }
}
