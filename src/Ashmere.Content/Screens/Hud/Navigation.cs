/*
 * Builds the bar at the foot of the map with its five places and hands the buttons to the MapHUD.
 * Bar lets BottomNavigation make the plain places, then calls the local Place for each, which
 * finds the place by name, adds label, lock and news, and attaches the PlaceLook that redraws it.
 * News wraps a badge in a group of its own; Offers and Upgrades also bind that badge to a view
 * model. Whether a badge is active and how far its group is faded are thus set separately.
 */
namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using Ashmere.Test;
using static Ashmere.Content.Kit;

/// <summary>The ways between the map and the pages that cover it.</summary>
internal static class Navigation
{
    /// <summary>A fifth of the bar, also where fewer places are open.</summary>
    private const float Width = (1080 - 2 * 20 - 4 * 8) / 5f;

    public static UiNode Bar(MapHUD hud)
    {
        // The second part of each pair is the node name by which Place finds it again, so both
        // spellings have to agree.
        var bar = BottomNavigation(-1, (Icons.Social, "Social"), (Icons.Cards, "CardsTab"), (Icons.Map, "MapTab"), (Icons.Board, "Quests"), (Icons.Shop, "Shop"));
        // PlaceLook changes a place's height between 160 and 208. Aligned at the bottom, the
        // places share one foot and the chosen one grows upwards.
        bar.Get<UiRow>()!.Align = At.Bottom;
        var messages = Badge();
        messages.Get<UiShape>()!.BorderColor = Colors.Ink;
        hud.SocialButton = Place("Social", "ButtonTray.Social", UIElements.MapHUD.Action.Social, GameFeature.NavigateToChat, news: News(messages));
        // ChatButton gets the same badge that hangs in the place's news, so what it changes there
        // is what the player sees.
        hud.SocialButton.Owner.Add(new ChatButton { NewMessageIndicator = messages, NewMessageIndicatorLabel = messages.GetBelow<UiText>()! });
        hud.CollectionButton = Place(
            "CardsTab", "ButtonTray.Collection", UIElements.MapHUD.Action.Collection, GameFeature.NavigateToCollection, HighlightTarget.CollectionTab,
            Upgrades());
        hud.CollectionButton.Owner.Add(new CollectionButton());
        hud.MapButton = Place("MapTab", "ButtonTray.Map", UIElements.MapHUD.Action.Map, GameFeature.NavigateToMap, HighlightTarget.MapTab);
        var rewards = Badge();
        rewards.Get<UiShape>()!.BorderColor = Colors.Ink;
        hud.QuestButton = Place("Quests", "ButtonTray.Quests", UIElements.MapHUD.Action.Events, GameFeature.NavigateToEvents, HighlightTarget.EventsTab, News(rewards));
        hud.QuestButton.Owner.Add(new EventButton { ClaimIndicator = rewards, ClaimIndicatorLabel = rewards.GetBelow<UiText>()! });
        hud.ShopButton = Place("Shop", "ButtonTray.Shop", UIElements.MapHUD.Action.Shop, GameFeature.NavigateToShop, HighlightTarget.ShopTab, Offers());
        hud.ShopButton.Owner.Add(new ShopButton());
        // Comes after the five calls to Place, because the list reads the properties they fill;
        // built earlier it would hold nulls.
        hud.ButtonGroup = bar.Add(new ButtonGroup { ChoosesByTap = false, Buttons = [hud.SocialButton, hud.CollectionButton, hud.MapButton, hud.QuestButton, hud.ShopButton] });
        hud.BottomNavigation = bar;
        return bar;

        // Turns a bare place into a finished one and returns its button. The width is fixed and
        // Grow is 0, so a place keeps (1080 - 40 - 32) / 5 = 201.6 even when others are missing.
        // Without news, as for the map, PlaceLook gets null and skips the fading.
        UiButton Place(string name, string textId, string testId, GameFeature way, HighlightTarget lessons = HighlightTarget.None, UiNode? news = null)
        {
            var place = PopupDesign.Localized(bar.Find(name)!, textId);
            (place.Rect().Grow, place.Rect().Width) = (0, Width);
            place.LessonTarget(lessons).TestId(testId);
            if (news != null)
                place.AddChild(news);
            // As quiet as the place itself: only what waits there shines.
            var quiet = Colors.Mist.WithAlpha(0.6f);
            place.AddChild(new UiNode("Closed")
            {
                MarkerSigns.Locked(quiet).Anchor(At.UpperRight, -24, -2),
                Text("", Lettering.Number with { Size = 30 }, quiet, At.Left).Size(32, 50).Anchor(At.UpperRight, 0, -2).Out(out var level),
            }.Fill().Free().Out(out var closed));
            // From here on PlaceLook decides about lock, level text, colours and news, so values
            // set on those parts above are mere starting points.
            place.Add(new PlaceLook
            {
                Way = way, Lock = closed, Level = level.Get<UiText>()!,
                Face = place.Get<UiShape>()!, Icon = place.Find("Icon")!.Get<UiImage>()!, Label = place.Find("Label")!.Get<UiText>()!, News = news?.Get<UiGroup>(),
            });
            return place.Get<UiButton>()!;
        }
    }

    /// <summary>Where a place's badge hangs.</summary>
    public static UiNode News(UiNode badge) => new UiNode("News") { new UiGroup { TakesInput = false }, badge.Anchor(At.UpperRight, -24, -2).Hidden() }.Fill().Free();

    /// <summary>As long as the shop is closed, its name makes room for the words that say when it opens.</summary>
    private static UiNode Offers()
    {
        var badge = Badge();
        badge.Get<UiShape>()!.BorderColor = Colors.Ink;
        var news = News(badge);
        news.Add(PopupDesign.ViewModel(out ShopButtonViewModel vm));
        // Switches the badge itself, while PlaceLook fades the group around it. Offers therefore
        // stay invisible on a closed or chosen place even when this binding is true.
        badge.BindActive(() => vm.OffersAvailable).BindValue(() => vm.OffersAmount);
        return news;
    }

    /// <summary>
    /// Goes the same way as Offers, but with the gain badge and the collection's view model.
    /// </summary>
    private static UiNode Upgrades()
    {
        var badge = Badge(gain: true);
        badge.Get<UiShape>()!.BorderColor = Colors.Ink;
        var news = News(badge);
        news.Add(PopupDesign.ViewModel(out CollectionButtonViewModel vm));
        badge.BindActive(() => vm.UpgradesAvailable).BindValue(() => vm.UpgradeAmount);
        return news;
    }
}
