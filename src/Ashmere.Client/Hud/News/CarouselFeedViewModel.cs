/*
 * Turns taps in the news column into actions: the bound item tells which entry is meant, and the
 * search upwards from the sender finds the button or column that has to react.
 */
namespace Ashmere.UX;

/// <summary>Everything that is new. Its categories stay; what is in them comes and goes.</summary>
public sealed class CarouselFeedViewModel : ViewModelBase
{
    public List<CarouselFeedCategoryViewModel> Categories { get; } = [];

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (item is not CarouselFeedItemViewModel entry)
            return;
        switch (action)
        {
            // Replaces the opening: nothing is queued in the controller here, so no row widens and
            // no panel is measured.
            case "ItemClicked" when entry.CustomAction != null:
                entry.CustomAction();
                break;
            case "ItemClicked":
                sender!.Owner.GetAbove<CarouselFeedItem>()!.OpenItem();
                break;
            case "CloseClicked":
                // The entry doesn't matter here: the open item closes first, then each widened
                // row.
                sender!.Owner.GetAbove<CarouselFeedController>()!.CloseCategories();
                break;
            case "OnReadFullArticleButtonClicked":
                // Needs an entry with News set; any other throws here.
                var news = entry.News!.NewsItem;
                PopupManager.Instance.Open<NewsArticle>(PopupManager.OpenFlags.SortOnTop, popup =>
                    popup.Init(news.Title ?? "", entry.News.SenderName, news.Content ?? "", entry.News.GetSenderImage()));
                break;
            case "OnButtonClick":
                entry.Support!.Event(action, item, sender);
                break;
        }
    }
}
