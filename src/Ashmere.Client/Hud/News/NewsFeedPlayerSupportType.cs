namespace Ashmere.UX;

public enum NewsFeedPlayerSupportType
{
    /// <summary>An answer from the help desk.</summary>
    Helpshift = 0,

    /// <summary>An item that support has sent.</summary>
    GiveItem = 1,

    /// <summary>A message of support, maybe with items.</summary>
    Campaign = 2,
}
