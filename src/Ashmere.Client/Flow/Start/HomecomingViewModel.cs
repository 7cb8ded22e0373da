namespace Ashmere.UX.Popup;

using Ashmere.States;
using Ashmere.UX.ViewModel.Tournament;

/// <summary>What a player finds who comes back on another day, the best first: only what he can have now, each with its way there.</summary>
/// <param name="session">Whose player has come back.</param>
/// <param name="leave">Closes what covers the map, and goes.</param>
public sealed class HomecomingViewModel(GlobalState session, Action<Action> leave) : ViewModelBase
{
    private const string LastDay = "LastDay";
    private const int MostNews = 4;

    /// <summary>More than a night.</summary>
    private const int LongAway = 2;

    private readonly PlayerModel _player = session.Player!;
    private readonly long _time = session.Pipeline.Time;
    private readonly int _daysAway = GetDaysAway(session.Pipeline);

    /// <summary>How long ago the player was here last; 0 for whoever has been here today, or never.</summary>
    public static int GetDaysAway(CommandPipeline pipeline) => int.Max(0, GetDay(pipeline) - World.Current.Use<Preferences>().GetInt(LastDay, int.MaxValue));

    /// <summary>Empty after a single night.</summary>
    public string Greeting => _daysAway >= LongAway ? GetText("SessionStartPopup.DaysAway", _daysAway) : "";

    public List<Homecoming> News => field ??= [.. FindNews().Take(MostNews)];

    public static void NoteDay(CommandPipeline pipeline) => World.Current.Use<Preferences>().Set(LastDay, GetDay(pipeline));

    public override void Event(string action, object? item, MviBindingBase? sender) => leave(((Homecoming)item!).Go);

    private static int GetDay(CommandPipeline pipeline) => (int)(pipeline.Time / TimeSpan.MillisecondsPerDay);

    private static string GetText(string key, params object[] values) => Localization.Instance.GetText(key, values);

    private static Action To(string transition) => () => StateManager.Instance.ApplyStateTransition(transition);

    private IEnumerable<Homecoming> FindNews()
    {
        if (session.InboxController.Inbox is { SafehouseRewards.Count: > 0 } && WayTo.Inbox() is { } inbox)
            yield return new(HomecomingKind.Safehouse, GetText("InboxSafehouseReward.CategorySafehouseUpgrade"), GetText("Map.UnclaimedItems.Title"), inbox.Go);

        // What can be opened at once comes before what asks for something.
        var shelves = ShopHelpers.ShopProductController.SectionList;
        foreach (var shelf in shelves)
            if (shelf.ShopProductDataItems.Find(item => item.ShopProduct.PriceCurrency == CurrencyHelpers.Free) is { ShopProduct: var gift }
                && WayTo.Shop(shelf, gift) is { } trader)
                yield return new(HomecomingKind.Gift, GetText(gift.LocalizationKey), GetText("Shop.ButtonFree"), trader.Go);

        var cups = session.TournamentController;
        if (FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.Tournament)
            && new TournamentMainHUDViewModel(Ged.Instance.TournamentLookup, cups.Context.TournamentIndex, _player, _time) is { IsActive: true, HasNotifications: true } waiting)
        {
            var cup = new TournamentViewModel(cups, cups.Context, isCardSelectionOpen: false, onAction: null);
            if (cup.IsOpen || waiting.RewardAmount > 0)
                yield return new(
                    HomecomingKind.Cup, cup.TournamentName, cup.IsOpen ? TellTimeLeft(cup.NextChange) : GetText("Map.UnclaimedItems.Title"), To("tournament"));
        }

        if (shelves.Find(shelf => shelf.EventHookEndDate > _time || CanSpendTokens(shelf)) is { } fair && WayTo.Fair(fair.EventId) is { } stalls)
            yield return new(
                HomecomingKind.Fair, GetText($"Event.{fair.EventId}.Title"), fair.EventHookEndDate > _time ? TellTimeLeft(fair.EventHookEndDate)
                    : GetText("Shop.EventIsOverMessage", DateTimeHelpers.LocalizeTime(fair.EventShopEndDate - _time)), stalls.Go);

        // The big quest comes after them, on a page of its own.
        var quests = session.QuestsAndBattlePassController;
        if (quests.HaveQuestsOrBattlePassContentToShow()
            && quests.Categories.Take(1).SelectMany(category => category.QuestsProgress).Where(quest => !quest.IsCompleted()).ToList() is { Count: > 0 } asked)
            yield return new(HomecomingKind.Quests, GetText("SessionStartPopup.Quests", asked.Count), TellRewards(asked), To("questsandbattlepass"));

        if (_player.GuildId != Guid.Empty && MapHUD.IsOpen(GameFeature.NavigateToEvents)
            && QuestBoardModel.GetCurrentCompetitionScheduleFromGed(Ged.Instance, _time, isTutorialBoard: false) is { } week)
        {
            var end = week.StartTime + week.PlayDuration * TimeSpan.MillisecondsPerMinute;
            var isNew = _time - week.StartTime < _daysAway * TimeSpan.MillisecondsPerDay;
            // On its last day it is worth a word, too.
            if (isNew || (end > _time && end - _time < TimeSpan.MillisecondsPerDay))
                yield return new(
                    HomecomingKind.Board, isNew ? GetText("SessionStartPopup.Board") : GetText("Feature.QuestBoardsEnabled.Name"), TellTimeLeft(end), To("quests"));
        }

        if (SessionStartPopup.Story is { CanGoOn: true } story)
            yield return new(HomecomingKind.Story, story.Goal, story.Question, WayTo.Story().Go);
    }

    /// <summary>They are lost once the stalls are taken down.</summary>
    private bool CanSpendTokens(ShopProductSection shelf) => shelf.IsActiveEventSection && shelf.ShopProductDataItems.Exists(
        item => item.ShopProduct.Style != ShopSectionButtonStyle.Header && _player.CanAfford(Ged.Instance, item.ShopProduct));

    private string TellTimeLeft(long end) => GetText("Shop.AvailableFor", DateTimeHelpers.LocalizeTime(end - _time));

    private static string TellRewards(List<QuestsProgressModel> quests)
    {
        var items = quests.SelectMany(quest => quest.Rewards!.Items).ToList();
        return GetText(
            "SessionStartPopup.QuestRewards",
            items.Where(item => Ged.Instance.Find<Item>(item.Id)?.Category == ItemCategory.Collectible).Sum(item => item.Amount),
            items.Where(item => item.Id == CurrencyHelpers.SoftCurrency).Sum(item => item.Amount));
    }
}
