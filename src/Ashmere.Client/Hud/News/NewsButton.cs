using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX;

/// <summary>Counts what the player hasn't read, and opens it piece by piece, the most important first.</summary>
public sealed class NewsButton : SceneComponent
{
    private const double c_refreshSeconds = 1;

    private NewsItemController? _news;
    private double _nextRefresh;
    private string _lastShown = "";

    public required SceneObject Badge { get; set; }
    public required UiText BadgeLabel { get; set; }

    public void Initialize(NewsItemController news) => _news = news;

    public void OnClick()
    {
        if (_news?.GetCurrentNews() is not { Count: > 0 } current)
            return;
        int last = current.FindIndex(item => item.Id == _lastShown);
        NewsItem next = current.Find(item => !_news.HasSeenNews(item.Id)) ?? current[(last + 1) % current.Count];
        _lastShown = next.Id;
        PopupManager.Instance.Open<NewsArticle>(PopupManager.OpenFlags.SortOnTop, popup => popup.InitEvent(next));
        _news.MarkAsSeen(next.Id);
        _nextRefresh = 0;
    }

    protected override void OnFrame()
    {
        if (_news == null || World.Clock.UnscaledTime < _nextRefresh)
            return;
        _nextRefresh = World.Clock.UnscaledTime + c_refreshSeconds;
        int unread = _news.GetCurrentNews().Count(item => !_news.HasSeenNews(item.Id));
        Badge.Active = unread > 0;
        BadgeLabel.Text = $"{unread}";
    }
}
