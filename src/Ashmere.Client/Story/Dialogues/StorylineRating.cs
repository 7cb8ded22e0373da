namespace Ashmere.External.Storyline;

/// <summary>Who has played the whole campaign is asked what he thinks of it, once he is back on the map.</summary>
public static class StorylineRating
{
    public static bool WasRequested { get; private set; }

    public static void Request() => WasRequested = true;

    public static void Open()
    {
        ExternalAnalytics.Current.StorylineRated();
        WasRequested = false;
    }
}
