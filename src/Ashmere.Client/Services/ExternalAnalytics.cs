namespace Ashmere.Client.Services;

using System.Globalization;
using Korvane.Sdk.Iap;
using static Ashmere.Client.Services.MeasuringServices;

/// <summary>Tells outside services of the milestones of the game, once the player has accepted the terms. A desk has none, and nothing waits for them.</summary>
public sealed partial class ExternalAnalytics : WorldService
{
    private const string HashedId = "qz_hashed_id";

    /// <summary>The attribution service knows milestones by tokens that it has issued.</summary>
    private static readonly Dictionary<string, string> s_tokens = new()
    {
        ["tutorial_completed"] = "h2kv9x",
        ["purchase"] = "bw4mzq",
        ["first_purchase"] = "r8ctyo",
        ["second_purchase"] = "m3jfwe",
        ["tenth_combat_completed"] = "x5ngqa",
        ["first_combat_completed"] = "k7pbdu",
        ["build_first_safehouse"] = "v2ehts",
        ["build_first_bait"] = "y9fkcr",
        ["build_first_rally_flag"] = "e6wmqz",
        ["joined_guild"] = "g4tzvb",
        ["saved_three_survivors"] = "p1xcka",
        ["account_linked"] = "n5yhgw",
        ["level_up"] = "j8ravt",
        ["friend_invite_initiated"] = "f3dpxm",
        ["error"] = "s7bkwy",
    };

    private readonly Dictionary<string, string> _userIds = [];
    private readonly HashSet<IMeasuringService> _heard = [];
    private readonly List<Dictionary<string, object>> _failedStarts = [];
    private string _rememberedRating = "";

    /// <summary>Those that this build has.</summary>
    public Dictionary<MeasuringServices, IMeasuringService> Services { get; } = [];

    public static ExternalAnalytics Current => World.Current.Use<ExternalAnalytics>();

    public static void SendEvent(string name, IReadOnlyDictionary<string, object> parameters)
    {
        Current.Tell(name, Firebase);
        Current.Tell(name, Leanplum, parameters);
    }

    public void SetUserIds(Dictionary<string, string> ids)
    {
        foreach ((var service, var id) in ids)
            _userIds[service] = id;
        if (IsAllowed)
            StartServices();
    }

    public void FriendInviteInitiated() => Tell("friend_invite_initiated", Adjust | Firebase | Leanplum);

    public void SetPushToken(string token)
    {
        if (Services.ContainsKey(Leanplum))
            ServiceTelemetry.Send(nameof(Leanplum), "SetPushToken");
        SetAttribute("pushToken", token, All);
    }

    /// <summary>Told once the player has got further and accepted the terms.</summary>
    public void FirstStartFailed(string status, string? message)
    {
        var values = new Dictionary<string, object> { ["status"] = status };
        if (!string.IsNullOrEmpty(message))
            values["message"] = message;
        _failedStarts.Add(values);
    }

    public void LogEntry(string kind, string message, string stack) =>
        Tell(kind, Firebase, new Dictionary<string, object> { ["message"] = message, ["stack"] = stack });

    /// <summary>Whoever asks for it is unknown to the attribution service again.</summary>
    public void ForgetUser()
    {
        ServiceTelemetry.Send(nameof(Adjust), "ForgetUser");
        Services.GetValueOrDefault(Adjust)?.ForgetUser();
    }

    public void GuildQuestCompleted() => SetAttribute("guild_Completed", true, Leanplum);

    public void StorylineRated() => Tell("RateStoryline", Adjust | Firebase | Leanplum);

    public void AdWatched() => Tell("ad_watched", Appsflyer);

    public void AccountLinked(bool linked)
    {
        if (!linked)
            return;
        Tell("social_connected", Leanplum);
        SetAttribute("sign_up_method", "Google", Firebase);
        Tell("account_linked", Adjust | Firebase);
    }

    /// <summary>A moment after which players like to be asked for their opinion: the next time that they return to the map.</summary>
    public void RatingEvent(string name)
    {
        Tell(name, Leanplum);
        _rememberedRating = name + "_rate";
    }

    private void OnPurchaseCompleted(PurchaseCompletedEvent purchase)
    {
        var count = _purchaseManager!.GetValidPurchaseCount();
        string product = purchase.ProductId.ToString(), transaction = purchase.PurchaseId.ToString();
        var special = count switch { 1 => "first_purchase", 2 => "second_purchase", _ => null };
        var paid = new Dictionary<string, object> { ["revenue"] = purchase.UsdPrice, ["currency"] = "USD", ["transactionId"] = transaction };
        if (special != null)
            Tell(special, Adjust, paid);
        Tell("purchase", Adjust, paid);
        Tell("af_purchase", Appsflyer, new Dictionary<string, object>
        {
            ["af_currency"] = "USD",
            ["af_revenue"] = purchase.UsdPrice.ToString(CultureInfo.InvariantCulture),
            ["productId"] = product,
            ["transactionId"] = transaction,
            ["count"] = count.ToString(CultureInfo.InvariantCulture),
        });
        var values = new Dictionary<string, object> { ["revenueUsd"] = purchase.UsdPrice, ["productId"] = product, ["purchaseCount"] = count };
        Tell("Purchase", Leanplum, values);
        Tell("purchase", Firebase, values);
        if (special != null)
            Tell(special, Firebase, new Dictionary<string, object> { ["revenue"] = purchase.UsdPrice });
    }

    /// <summary>Not everybody needs to learn which guild it is.</summary>
    private void ChangeGuild(string name, Guid guild, bool belongs, MeasuringServices withoutId, MeasuringServices withId)
    {
        var guildId = guild.ToString();
        SetAttribute("BelongsToGuild", belongs, Leanplum);
        SetAttribute("GuildId", guildId, Leanplum);
        Tell(name, withoutId);
        Tell(name, withId, new Dictionary<string, object> { ["id"] = guildId });
    }

    private void SetAttribute(string name, object? value, MeasuringServices to)
    {
        if (!IsAllowed)
            return;
        foreach ((var kind, var service) in Services)
        {
            if (to.HasFlag(kind))
                service.SetAttribute(name, value);
        }
    }

    private void Tell(string name, MeasuringServices to, IReadOnlyDictionary<string, object>? values = null)
    {
        if (!IsAllowed)
            return;
        foreach ((var kind, var service) in Services)
        {
            if (!to.HasFlag(kind))
                continue;
            if (kind != Adjust)
                service.Send(name, values ?? new Dictionary<string, object>());
            else
                service.Send(s_tokens.GetValueOrDefault(name, name), WithHashedId(values));
        }

        _pipeline!.TryRequestPltv();
    }

    private Dictionary<string, object> WithHashedId(IReadOnlyDictionary<string, object>? values)
    {
        var all = new Dictionary<string, object>(values ?? new Dictionary<string, object>());
        if (_userIds.TryGetValue(nameof(Adjust), out var id))
            all[HashedId] = id;
        return all;
    }
}
