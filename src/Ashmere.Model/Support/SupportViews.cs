namespace Ashmere.Model.Support;

using Korvane.Sdk.ModelFramework;

/// <summary>
/// What customer support sees of a player: tables as JSON, an array of rows. They stay without rows until the support
/// tool's tables are written.
/// </summary>
public static partial class SupportViews
{
    private static readonly byte[] s_emptyTable = "[]"u8.ToArray();

    public static byte[] GetCurrenciesView(IContentManager contentManager, IPrimaryModel model) => s_emptyTable;

    public static byte[] GetCollectiblesView(IContentManager contentManager, IPrimaryModel model) => s_emptyTable;

    public static byte[] GetConsumablesView(IContentManager contentManager, IPrimaryModel model) => s_emptyTable;

    public static byte[] GetSubscriptionsView(IContentManager contentManager, IPrimaryModel model) => s_emptyTable;

    public static byte[] GetStorylineView(IContentManager contentManager, IPrimaryModel model) => s_emptyTable;
}
